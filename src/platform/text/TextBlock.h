#pragma once

#include <vector>

#include "platform/text/ShapedText.h"

namespace engine {

// A shaped text in lines: how wide and high they are at a size, measured in screen units.
struct TextBlock {
    struct Line {
        int begin;  // glyphs
        int end;
        float width;     // without the blanks at its end
        float baseline;  // below the top of the block
    };

    // `size` is the height of a line, `share` shrinks it and the sizes of the marks; `maxWidth` 0 wraps
    // only at line feeds. Balanced lines are about as long as each other, with no word left alone on the
    // last.
    TextBlock(const ShapedText& text, float size, float share, float maxWidth, float lineSpacing,
              bool isBalanced = false);

    // The size of a letter's em at a height of the line.
    static float EmSize(float lineHeight) { return lineHeight * 0.8f; }
    float GlyphEmSize(const ShapedText::Glyph& glyph) const {
        return EmSize(glyph.style->size > 0 ? glyph.style->size * share : size);
    }

    std::vector<Line> lines;
    Vec2 extent;
    bool breaksWords = false;  // a word was longer than a line

private:
    // What stands between two line feeds.
    struct Paragraph {
        std::vector<Line> lines;
        bool breaksWords = false;
    };

    Paragraph Wrap(const ShapedText& text, int begin, int end, float maxWidth) const;
    Paragraph Balance(const ShapedText& text, Paragraph paragraph) const;
    void PlaceLines(const ShapedText& text, float lineSpacing);

    float size;
    float share;
};

}  // namespace engine
