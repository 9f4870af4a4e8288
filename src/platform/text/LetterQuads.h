#pragma once

#include <memory>
#include <vector>

#include "platform/drawing/Painter.h"
#include "platform/text/TextBlock.h"

namespace engine {

// A text ready to be drawn: a piece of texture for every letter, kept until the text changes or is shown at
// another size.
class LetterQuads {
public:
    struct Look {
        Color color;
        Color outlineColor;
        float outline;  // units of the text
        float align;    // 0 left, 0.5 centred, 1 right
    };

    // Fills `area`; the block's top lies at `top`.
    LetterQuads(const ShapedText& text, const TextBlock& block, const Look& look, const Rect& area, float top,
                int resolutionStep);

    void Draw(Painter& painter) const;
    bool Suits(int resolutionStep) const;

private:
    // Letters of one texture; nearly always there is just one.
    struct Group {
        std::shared_ptr<Texture> texture;
        std::vector<Piece> letters;
    };

    void AddLines(const ShapedText& text, const TextBlock& block, const Look& look, const Rect& area,
                  float top, bool isOutline);
    void AddLetter(const ShapedText::Glyph& glyph, Vec2 pen, float emSize, const Look& look, bool isOutline);

    std::vector<Group> groups;
    int step;
    float pixelsPerUnit;
    int generation;
};

}  // namespace engine
