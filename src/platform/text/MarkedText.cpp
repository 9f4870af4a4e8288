/*
 * Splits a text with marks into UTF-16 letters and a list of styled parts. The parser copies what
 * stands between marks, and each mark pushes to or pops from a stack of its own kind; the tops of
 * the stacks together make the style from that letter on. As the stacks are separate, marks may
 * close in another order than they opened. Even an empty text gets a part at 0, on which the
 * shaping relies.
 */
#include "platform/text/MarkedText.h"

#include <unicode/ustring.h>

#include <algorithm>
#include <charconv>

namespace engine {
namespace {

// Texts come from tables, players and servers: whatever isn't UTF-8 becomes a replacement sign.
void append(std::u16string& letters, std::string_view text) {
    const size_t before = letters.size();
    // UTF-16 never needs more units than UTF-8 has bytes, so this room is enough: "é" shrinks from
    // 2 to 1, a four-byte sign to 2. The surplus is cut off below.
    letters.resize(before + text.size());
    int32_t length = 0;
    UErrorCode error = U_ZERO_ERROR;
    u_strFromUTF8WithSub(letters.data() + before, static_cast<int32_t>(text.size()), &length, text.data(),
                         static_cast<int32_t>(text.size()), 0xFFFD, nullptr, &error);
    letters.resize(before + (U_SUCCESS(error) ? static_cast<size_t>(length) : 0));
}

std::optional<Color> readColor(std::string_view value, const std::optional<Color>& otherwise) {
    struct Named {
        std::string_view name;
        Color color;
    };
    static constexpr Named named[] = {
        {"black", {0, 0, 0, 1}},         {"white", {1, 1, 1, 1}},      {"red", {1, 0, 0, 1}},
        {"green", {0, 0.5f, 0, 1}},      {"lime", {0, 1, 0, 1}},       {"blue", {0, 0, 1, 1}},
        {"yellow", {1, 0.92f, 0, 1}},    {"orange", {1, 0.65f, 0, 1}}, {"purple", {0.5f, 0, 0.5f, 1}},
        {"grey", {0.5f, 0.5f, 0.5f, 1}}, {"cyan", {0, 1, 1, 1}},
    };
    for (const Named& entry : named) {
        if (entry.name == value) return entry.color;
    }
    const std::optional<Color> color = Color::FromHex(value);
    return color ? color : otherwise;
}

// Good for one text, as Run moves the result out.
class Parser {
public:
    MarkedText Run(std::string_view text) {
        // Begin looks at the last part, so there must be one before the first mark.
        result.parts.push_back({0, {}});
        while (!text.empty()) {
            const size_t mark = text.find('<');
            append(result.letters, text.substr(0, mark));
            if (mark == std::string_view::npos) break;
            text.remove_prefix(mark);
            const size_t end = text.find('>');
            // In "<3 <b>x" the first try is "3 <b", which is no mark. Only its "<" is then copied
            // as text, so the search goes on behind it and still finds "<b>".
            if (end != std::string_view::npos && Take(text.substr(1, end - 1))) {
                text.remove_prefix(end + 1);
            } else {
                append(result.letters, "<");
                text.remove_prefix(1);
            }
        }
        return std::move(result);
    }

private:
    // Whether the words between < and > are a mark.
    bool Take(std::string_view mark) {
        const size_t equals = mark.find('=');
        const std::string_view name = mark.substr(0, equals);
        std::string_view value = equals == std::string_view::npos ? "" : mark.substr(equals + 1);
        if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);
        if (mark == "b") {
            bolds.push_back(true);
        } else if (mark == "/b") {
            if (!bolds.empty()) bolds.pop_back();
        } else if (name == "color") {
            // A colour that can't be read keeps the one around it, so that its closing mark still fits.
            colors.push_back(readColor(value, Last(colors)));
        } else if (mark == "/color") {
            if (!colors.empty()) colors.pop_back();
        } else if (name == "size") {
            float size = 0;
            // Leaves 0 when there is no number, which then repeats the size around it. What
            // follows a number is ignored: "20px" is 20.
            std::from_chars(value.data(), value.data() + value.size(), size);
            sizes.push_back(size > 0 && size < 1000 ? size : Last(sizes));
        } else if (mark == "/size") {
            if (!sizes.empty()) sizes.pop_back();
        } else {
            return false;
        }
        Begin({Last(colors), Last(sizes), !bolds.empty()});
        return true;
    }

    template <class T>
    static T Last(const std::vector<T>& open) {
        // With nothing open this is no colour, or size 0, which stands for the size of the whole
        // text.
        return open.empty() ? T{} : open.back();
    }

    void Begin(const MarkedText::Style& style) {
        const int here = static_cast<int>(result.letters.size());
        // Marks without letters between them share a part: "<b><color=red>x" leaves one at 0, bold
        // and red. So no two parts begin at the same letter.
        if (result.parts.back().begin == here) {
            result.parts.back().style = style;
        } else {
            // After a mark at the very end, this part begins at the text's length and covers no
            // letter.
            result.parts.push_back({here, style});
        }
    }

    MarkedText result;
    std::vector<std::optional<Color>> colors;
    std::vector<float> sizes;
    std::vector<bool> bolds;
};

}  // namespace

MarkedText MarkedText::Parse(std::string_view text) { return Parser().Run(text); }

MarkedText MarkedText::Plain(std::string_view text) {
    MarkedText result;
    append(result.letters, text);
    result.parts.push_back({0, {}});
    return result;
}

}  // namespace engine
