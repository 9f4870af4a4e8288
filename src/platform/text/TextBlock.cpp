#include "platform/text/TextBlock.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

// How far the baseline lies below a line's top: puts capital letters into the middle of the line, with
// room for Vietnamese accents above and tails below.
constexpr float baselineShare = 0.78f;

// Closer lines would touch with their accents, whatever the language's factor says.
constexpr float smallestSpacing = 0.9f;

}  // namespace

TextBlock::TextBlock(const ShapedText& text, float size, float share, float maxWidth, float lineSpacing,
                     bool isBalanced)
    : size(size * share), share(share) {
    const auto count = static_cast<int>(text.glyphs.size());
    int end = 0;
    do {
        const int begin = end++;
        while (end < count && text.glyphs[static_cast<size_t>(end)].breakBefore != ShapedText::Break::Forced)
            ++end;
        Paragraph paragraph = Wrap(text, begin, std::min(end, count), maxWidth > 0 ? maxWidth : 1e9f);
        if (isBalanced) paragraph = Balance(text, std::move(paragraph));
        lines.insert(lines.end(), paragraph.lines.begin(), paragraph.lines.end());
        breaksWords |= paragraph.breaksWords;
    } while (end < count);
    if (text.endsWithFeed) lines.push_back({count, count, 0, 0});
    PlaceLines(text, std::max(lineSpacing, smallestSpacing));
}

TextBlock::Paragraph TextBlock::Wrap(const ShapedText& text, int begin, int end, float maxWidth) const {
    Paragraph result;
    int lastBreak = begin;  // where the line could end
    float width = 0;        // up to here, blanks included
    float inkWidth = 0;     // up to the last glyph that isn't blank
    float widthAtBreak = 0;
    float inkWidthAtBreak = 0;
    const auto endLine = [&](int lineEnd, float lineWidth) {
        result.lines.push_back({begin, lineEnd, lineWidth, 0});
        begin = lastBreak = lineEnd;
    };
    for (int i = begin; i < end; ++i) {
        const ShapedText::Glyph& glyph = text.glyphs[static_cast<size_t>(i)];
        const float advance = glyph.advance * GlyphEmSize(glyph);
        if (glyph.breakBefore == ShapedText::Break::Allowed) {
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
                result.breaksWords = true;
            }
        }
        width += advance;
        if (!glyph.isSpace) inkWidth = width;
        if (!glyph.isSpace && width > maxWidth && i == begin) result.breaksWords = true;
    }
    endLine(end, inkWidth);
    return result;
}

// Wraps into the narrowest room that needs no more lines.
TextBlock::Paragraph TextBlock::Balance(const ShapedText& text, Paragraph paragraph) const {
    if (paragraph.lines.size() < 2 || paragraph.breaksWords) return paragraph;
    const int begin = paragraph.lines.front().begin;
    const int end = paragraph.lines.back().end;
    float high = std::ranges::max(paragraph.lines, {}, &Line::width).width;
    float low = high * 0.5f;
    while (high - low > size * 0.5f) {
        const float middle = (low + high) * 0.5f;
        Paragraph tried = Wrap(text, begin, end, middle);
        const bool isAsGood = tried.lines.size() == paragraph.lines.size() && !tried.breaksWords;
        (isAsGood ? high : low) = middle;
        if (isAsGood) paragraph = std::move(tried);
    }
    return paragraph;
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
