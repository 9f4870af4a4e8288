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
        groups.push_back({letter.patch.texture, {}});
        groups.back().letters.reserve(few);
    }
    Color color = isOutline ? look.outlineColor : look.color;
    if (!isOutline && glyph.style->color)
        color = glyph.style->color->WithAlpha(glyph.style->color->a * color.a);
    if (isOutline) color.a *= look.color.a;
    const Rect area{pen + letter.area.min / pixelsPerUnit, pen + letter.area.max / pixelsPerUnit};
    groups.back().letters.push_back({area, letter.patch.part, color});
}

void LetterQuads::Draw(Painter& painter) const {
    for (const Group& group : groups) painter.DrawPieces(*group.texture, group.letters);
}

bool LetterQuads::Suits(int resolutionStep) const {
    return step == resolutionStep && generation == TexturePages::Generation();
}

}  // namespace engine
