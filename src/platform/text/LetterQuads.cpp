#include "platform/text/LetterQuads.h"

#include <cmath>

#include "platform/drawing/Resolution.h"
#include "platform/text/Letters.h"

namespace engine {
namespace {

int quarters(float pixels) { return static_cast<int>(std::lround(pixels * 4)); }

}  // namespace

LetterQuads::LetterQuads(const ShapedText& text, const TextBlock& block, const Look& look, const Rect& area,
                         float top, int resolutionStep)
    : step(resolutionStep),
      pixelsPerUnit(Resolution::PixelsPerUnit(resolutionStep)),
      generation(TexturePages::Generation()) {
    // All outlines lie below all letters.
    if (look.outline > 0) AddLines(text, block, look, area, top, true);
    AddLines(text, block, look, area, top, false);
}

void LetterQuads::AddLines(const ShapedText& text, const TextBlock& block, const Look& look, const Rect& area,
                           float top, bool isOutline) {
    for (const TextBlock::Line& line : block.lines) {
        Vec2 pen{area.min.x + (area.Width() - line.width) * look.align, top - line.baseline};
        for (int i = line.begin; i < line.end; ++i) {
            const ShapedText::Glyph& glyph = text.glyphs[static_cast<size_t>(i)];
            const float em = block.GlyphEmSize(glyph);
            AddLetter(glyph, pen + glyph.offset * em, em, look, isOutline);
            pen.x += glyph.advance * em;
        }
    }
}

void LetterQuads::AddLetter(const ShapedText::Glyph& glyph, Vec2 pen, float emSize, const Look& look,
                            bool isOutline) {
    if (glyph.isSpace) return;
    const Letters::Letter& letter =
        Letters::Get({glyph.face, glyph.id, quarters(emSize * pixelsPerUnit),
                      isOutline ? quarters(look.outline * pixelsPerUnit) : 0, glyph.style->isBold});
    if (!letter.patch.texture) return;
    if (groups.empty() || groups.back().texture != letter.patch.texture) {
        constexpr size_t few = 8;  // most texts that come by the dozen are numbers
        groups.push_back({letter.patch.texture, {}, {}});
        groups.back().vertices.reserve(few * 4);
        groups.back().indices.reserve(few * 6);
    }
    Group& group = groups.back();
    Color color = isOutline ? look.outlineColor : look.color;
    if (!isOutline && glyph.style->color)
        color = glyph.style->color->WithAlpha(glyph.style->color->a * color.a);
    if (isOutline) color.a *= look.color.a;
    const Rect area{pen + letter.area.min / pixelsPerUnit, pen + letter.area.max / pixelsPerUnit};
    const Rect& part = letter.patch.part;
    const int first = static_cast<int>(group.vertices.size());
    group.vertices.push_back({{area.min.x, area.max.y}, color, part.min});
    group.vertices.push_back({area.max, color, {part.max.x, part.min.y}});
    group.vertices.push_back({{area.max.x, area.min.y}, color, part.max});
    group.vertices.push_back({area.min, color, {part.min.x, part.max.y}});
    group.indices.insert(group.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void LetterQuads::Draw(Painter& painter) const {
    for (const Group& group : groups) painter.DrawTriangles(group.texture, group.vertices, group.indices);
}

bool LetterQuads::Suits(int resolutionStep) const {
    return step == resolutionStep && generation == TexturePages::Generation();
}

}  // namespace engine
