#include "platform/text/TextBlock.h"

#include <algorithm>

namespace engine {
namespace {

// How far the baseline lies below a line's top: puts capital letters into the middle of the line, with
// room for Vietnamese accents above and tails below.
constexpr float baselineShare = 0.78f;

// Closer lines would touch with their accents, whatever the language's factor says.
constexpr float smallestSpacing = 0.9f;

}  // namespace

TextBlock::TextBlock(const ShapedText& text, float size, float share, float maxWidth, float lineSpacing)
    : size(size * share), share(share) {
    Wrap(text, maxWidth > 0 ? maxWidth : 1e9f);
    PlaceLines(text, std::max(lineSpacing, smallestSpacing));
}

void TextBlock::Wrap(const ShapedText& text, float maxWidth) {
    const auto count = static_cast<int>(text.glyphs.size());
    int begin = 0;
    int lastBreak = 0;   // where the line could end
    float width = 0;     // up to here, blanks included
    float inkWidth = 0;  // up to the last glyph that isn't blank
    float widthAtBreak = 0;
    float inkWidthAtBreak = 0;
    const auto endLine = [&](int end, float lineWidth) {
        lines.push_back({begin, end, lineWidth, 0});
        begin = lastBreak = end;
    };
    for (int i = 0; i < count; ++i) {
        const ShapedText::Glyph& glyph = text.glyphs[static_cast<size_t>(i)];
        const float advance = glyph.advance * GlyphEmSize(glyph);
        if (glyph.breakBefore == ShapedText::Break::Forced) {
            endLine(i, inkWidth);
            width = inkWidth = 0;
        } else if (glyph.breakBefore == ShapedText::Break::Allowed) {
            lastBreak = i;
            widthAtBreak = width;
            inkWidthAtBreak = inkWidth;
        }
        if (!glyph.isSpace && width + advance > maxWidth && i > begin) {
            if (lastBreak > begin) {
                endLine(lastBreak, inkWidthAtBreak);
                width -= widthAtBreak;
            } else if (glyph.letter != text.glyphs[static_cast<size_t>(i) - 1].letter) {
                endLine(i, inkWidth);
                width = 0;
                breaksWords = true;
            }
        }
        width += advance;
        if (!glyph.isSpace) inkWidth = width;
        if (!glyph.isSpace && width > maxWidth && i == begin) breaksWords = true;
    }
    lines.push_back({begin, count, inkWidth, 0});
    if (text.endsWithFeed) lines.push_back({count, count, 0, 0});
}

void TextBlock::PlaceLines(const ShapedText& text, float lineSpacing) {
    float top = 0;
    for (Line& line : lines) {
        float height = line.begin == line.end ? size : 0;
        for (int i = line.begin; i < line.end; ++i) {
            const float own = text.glyphs[static_cast<size_t>(i)].style->size * share;
            height = std::max(height, own > 0 ? own : size);
        }
        // The first line keeps its full height, the following ones move by the spacing.
        if (&line != &lines.front()) top += height * (lineSpacing - 1);
        line.baseline = top + height * baselineShare;
        top += height;
        extent.x = std::max(extent.x, line.width);
    }
    extent.y = top;
}

}  // namespace engine
