#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Vec2.h"
#include "platform/text/LineBreaks.h"
#include "platform/text/MarkedText.h"

namespace engine {

class Font;
class FontFace;

// A text as a row of letter shapes with their widths, and where it may go on in a new line. Widths are in
// ems, so that it can be laid out at any size without shaping it again.
struct ShapedText {
    using Break = LineBreak;
    struct Glyph {
        const FontFace* face;
        uint32_t id;
        float advance;
        Vec2 offset;
        const MarkedText::Style* style;
        Break breakBefore;
        bool isSpace;  // may hang over the end of a line
        int letter;    // index in the text; no line ends between glyphs of the same letter
    };

    ShapedText(std::string_view text, bool hasMarks, const Font& font);
    // The same, but short texts that came lately aren't shaped again: a battle shows the same few numbers all
    // the time.
    static std::shared_ptr<const ShapedText> Get(const std::string& text, bool hasMarks, const Font& font);
    ShapedText(const ShapedText&) = delete;
    ShapedText& operator=(const ShapedText&) = delete;

    MarkedText text;
    std::vector<Glyph> glyphs;
    bool endsWithFeed = false;  // an empty line follows the last glyph
};

}  // namespace engine
