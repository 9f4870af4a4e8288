/*
 * Turns a text into glyphs measured in ems, each with the line break before it. The letters are
 * cut into runs of one face, style and script, HarfBuzz shapes run after run, and the breaks found
 * for the whole text are handed to the glyphs by letter index. The glyphs point at styles inside
 * the object's own parts, so those must not change or move afterwards.
 */
#include "platform/text/ShapedText.h"

#include <hb.h>
#include <unicode/uchar.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>

#include <algorithm>
#include <map>
#include <tuple>

#include "platform/text/FontFace.h"
#include "platform/text/FontFamily.h"

namespace engine {
namespace {

// A stretch of letters that are shaped together.
struct Run {
    // Indexes of UTF-16 units in the whole text; `end` is the first one behind the run.
    int begin;
    int end;
    const FontFace* face;
    const MarkedText::Style* style;
    UScriptCode script;
};

// Digits, blanks and accents have no script of their own and join the run before them. The other
// way round they don't: in one face and style "ab 12" is one run, but "12 ab" is two, as the first
// has the common script. Styles are compared by address, so a new part starts a new run even if it
// looks the same.
bool isSame(const Run& run, const FontFace* face, const MarkedText::Style* style, UScriptCode script) {
    const bool sameScript = script == USCRIPT_COMMON || script == USCRIPT_INHERITED || script == run.script;
    return run.face == face && run.style == style && sameScript;
}

std::vector<Run> findRuns(const MarkedText& text, const FontFamily& font) {
    std::vector<Run> runs;
    const auto length = static_cast<int>(text.letters.size());
    size_t part = 0;
    for (int i = 0; i < length;) {
        const int begin = i;
        UChar32 letter = 0;
        // Moves i past both halves of a surrogate pair, so a run never ends inside one.
        U16_NEXT(text.letters.data(), i, length, letter);
        while (part + 1 < text.parts.size() && text.parts[part + 1].begin <= begin) ++part;
        const MarkedText::Style* style = &text.parts[part].style;
        UErrorCode error = U_ZERO_ERROR;
        const UScriptCode script = uscript_getScript(letter, &error);
        const FontFace* face = nullptr;
        // Accents and other joined signs stay with their letter where its font has them.
        const bool isJoined = !runs.empty() && (u_charType(letter) == U_NON_SPACING_MARK || letter == 0x200D);
        if (isJoined && runs.back().face->Has(static_cast<char32_t>(letter))) {
            face = runs.back().face;
        } else {
            // Control characters such as line feeds take the face before them, so they don't split
            // a run by their font.
            face = letter < ' ' && !runs.empty() ? runs.back().face
                                                 : &font.FaceFor(static_cast<char32_t>(letter));
        }
        if (runs.empty() || !isSame(runs.back(), face, style, script))
            runs.push_back({begin, i, face, style, script});
        runs.back().end = i;
    }
    return runs;
}

}  // namespace

std::shared_ptr<const ShapedText> ShapedText::Get(const std::string& text, bool hasMarks, const Font& font) {
    // In bytes of UTF-8: two Chinese letters take 6 and are kept, three take 9 and are not.
    constexpr size_t longest = 8;
    constexpr size_t most = 500;
    if (text.size() > longest) return std::make_shared<const ShapedText>(text, hasMarks, font);
    static auto& known =
        *new std::map<std::tuple<std::string, bool, const Font*>, std::shared_ptr<const ShapedText>>;
    // Texts that callers still hold live on through their shared pointers.
    if (known.size() >= most) known.clear();
    auto& shaped = known[{text, hasMarks, &font}];
    if (!shaped) shaped = std::make_shared<const ShapedText>(text, hasMarks, font);
    return shaped;
}

ShapedText::ShapedText(std::string_view source, bool hasMarks, const Font& font)
    : text(hasMarks ? MarkedText::Parse(source) : MarkedText::Plain(source)) {
    const std::u16string& letters = text.letters;
    const std::vector<Break> breaks = LineBreaks::Find(letters);
    hb_buffer_t* buffer = hb_buffer_create();
    int seen = 0;  // letters whose breaks stand in glyphs already
    Break pending = Break::None;
    for (const Run& run : findRuns(text, static_cast<const FontFamily&>(font))) {
        hb_buffer_clear_contents(buffer);
        // Gets all letters and the run's range, so that clusters count from the start of the text
        // and not of the run.
        hb_buffer_add_utf16(buffer, reinterpret_cast<const uint16_t*>(letters.data()),
                            static_cast<int>(letters.size()), static_cast<unsigned>(run.begin),
                            run.end - run.begin);
        hb_buffer_guess_segment_properties(buffer);
        // Clusters then never step backwards, whatever script was guessed; the loop over `seen`
        // needs them in rising order.
        hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
        hb_shape(run.face->Shaper(), buffer, nullptr, 0);
        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        const float em = 1.0f / static_cast<float>(run.face->EmSize());
        for (unsigned i = 0; i < count; ++i) {
            const int letter = static_cast<int>(infos[i].cluster);
            // Several letters may share a glyph. If the clusters go from 0 to 2, the breaks of
            // letters 1 and 2 are merged and the stronger one counts. Further glyphs of the same
            // cluster get None.
            for (; seen <= letter; ++seen) pending = std::max(pending, breaks[static_cast<size_t>(seen)]);
            const char16_t first = letters[static_cast<size_t>(letter)];
            // The forced break belongs to the letter after the feed. In "a\n\nb" the second feed
            // and "b" carry one, which makes three lines.
            if (first == u'\n' || first == u'\r') {
                // Two line feeds in a row need something between them that can end a line.
                glyphs.push_back({run.face, 0, 0, {}, run.style, pending, true, letter});
                pending = Break::None;
                continue;
            }
            const Vec2 offset =
                Vec2{static_cast<float>(places[i].x_offset), static_cast<float>(places[i].y_offset)} * em;
            glyphs.push_back({run.face, infos[i].codepoint, static_cast<float>(places[i].x_advance) * em,
                              offset, run.style, pending, u_isUWhiteSpace(first) != 0, letter});
            pending = Break::None;
        }
    }
    hb_buffer_destroy(buffer);
    // The break behind a last feed stands at the text's end, where no glyph could carry it.
    endsWithFeed = !letters.empty() && letters.back() == u'\n';
}

}  // namespace engine
