/*
 * Appends values to one growing string as JSON, with a comma after each. Numbers go through
 * to_chars, and times become text first. Plain ASCII text is escaped by hand, while other text
 * goes through the JSON library, which also copes with broken UTF-8.
 */
#include "player/persistence/JsonWriter.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <variant>

#include "app/tool/tool.h"
#include "platform/json/Json.h"

namespace orvanthal {
namespace {

// to_chars ignores the locale and writes the shortest digits that read back as the same number. 64
// letters hold any int, int64_t or float, so its error code isn't looked at.
template <class Number>
void addNumber(std::string& text, Number number) {
    std::array<char, 64> digits;
    text.append(digits.data(), std::to_chars(digits.data(), digits.data() + digits.size(), number).ptr);
    text += ',';
}

bool isAscii(char letter) { return static_cast<unsigned char>(letter) < 0x80; }

bool isPlain(char letter) {
    return static_cast<unsigned char>(letter) >= 0x20 && letter != '"' && letter != '\\';
}

void addEscaped(std::string& text, char letter) {
    constexpr std::string_view hex = "0123456789abcdef";
    if (letter == '"' || letter == '\\') {
        text += '\\';
        text += letter;
        return;
    }
    const auto code = static_cast<unsigned char>(letter);
    text += "\\u00";
    text += hex[code >> 4];
    text += hex[code & 15];
}

}  // namespace

std::string JsonWriter::IsoText(DateTime moment) {
    // Cut by fixed places, so it needs the full form "yyyyMMddHHmmss".
    const std::string digits = tool::DateTimeToStr(moment);
    return digits.substr(0, 4) + '-' + digits.substr(4, 2) + '-' + digits.substr(6, 2) + 'T' +
           digits.substr(8, 2) + ':' + digits.substr(10, 2) + ':' + digits.substr(12, 2) + 'Z';
}

void JsonWriter::Add(int number) { addNumber(text, number); }
void JsonWriter::Add(int64_t number) { addNumber(text, number); }

void JsonWriter::Add(float number) {
    // JSON has no word for these; they read as 0 anyway.
    addNumber(text, std::isfinite(number) ? number : 0);
}

void JsonWriter::Add(std::string_view words) {
    // One broken letter, as in a title that was cut, would make the whole text unreadable.
    if (!std::all_of(words.begin(), words.end(), isAscii)) {
        // With replace, bytes that are no UTF-8 become U+FFFD; the default handler would throw.
        // The false keeps valid letters as they are instead of escaping them.
        text += engine::Json(words).dump(-1, ' ', false, engine::Json::error_handler_t::replace) + ',';
        return;
    }
    text += '"';
    while (!words.empty()) {
        size_t plain = 0;
        while (plain < words.size() && isPlain(words[plain])) ++plain;
        // Copies a whole run of plain letters at once, then escapes the one that ended it.
        text.append(words.substr(0, plain));
        if (plain == words.size()) break;
        addEscaped(text, words[plain]);
        words.remove_prefix(plain + 1);
    }
    text += "\",";
}

void JsonWriter::Add(DateTime moment) { Add(tool::DateTimeToStr(moment)); }

void JsonWriter::Add(const Record::Value& value) {
    std::visit(
        [this](const auto& content) {
            // A list of records is written as its first record, or as {} when empty. JsonReader
            // reads an object in a record as a nested Record, but an array as Texts.
            if constexpr (std::is_same_v<std::remove_cvref_t<decltype(content)>, std::vector<Record>>) {
                Add(content.empty() ? Record{} : content.front());
            } else {
                Add(content);
            }
        },
        value);
}

}  // namespace orvanthal
