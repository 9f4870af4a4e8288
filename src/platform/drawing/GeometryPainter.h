#pragma once

#include <SDL.h>

#include <array>
#include <vector>

#include "platform/drawing/Painter.h"

namespace engine {

// Collects shapes of one texture and sends them to the renderer together. Clips are worked out here
// where that is easy, since every change of the renderer's own clip ends a batch.
class GeometryPainter final : public Painter {
public:
    explicit GeometryPainter(SDL_Renderer& renderer);

    // Begins a picture of a display of a size in pixels. The renderer's target may have more pixels than
    // that: so many times as many along each side.
    void Begin(Vec2 displaySize, float newDensity);
    void End();

    // From the pixels of the display, counted from its lower-left corner, to those of the target.
    const Affine& FromScreen() const { return fromScreen; }

    void SetTransform(const Affine& newToTarget) override;
    const Affine& Transform() const override { return toTarget; }
    float PixelsPerUnit() const override;
    void DrawPicture(const Picture& picture, const Rect& area, Color tint, bool isSliced) override;
    void DrawPieces(const Texture& texture, std::span<const Piece> pieces) override;
    void DrawShape(const Vec2 (&corners)[4], Color color) override;
    void BeginClip(const Rect& area) override;
    void EndClip() override;
    Rect Visible() const override;

    // Multiplied with the colours of everything that is drawn from now on.
    void SetLayerTint(Color color) { layerTint = color; }
    bool IsClipped() const { return !clips.empty(); }
    void Fill(const Rect& area, Color color);

private:
    // A drawn rectangle on the target, and its piece of texture.
    struct Quad {
        Vec2 corners[4];  // clockwise from the upper left
        Rect bounds;
        Rect part;
    };

    Quad MakeQuad(const Rect& area) const;
    void DrawQuad(Quad& quad, const Texture& texture, Color tint);
    void DrawSlices(const Picture& picture, const Rect& area, Color tint);
    bool DrawInHalves(const Quad& quad, const Texture& texture, Color tint);
    void AddQuad(const Quad& quad, Color color);
    static void Cut(Quad& quad, const Rect& clip);
    void Flush();
    void SetClip(const Rect& newClip);
    // Begins another batch where the next shape needs one.
    void Use(SDL_Texture* texture, SDL_BlendMode blend, bool isClipped);
    Rect TargetBounds(const Rect& area) const;

    SDL_Renderer& renderer;
    // Drawing without a graphics card cuts fractions off: neighbours would leave a gap between them.
    bool needsWholePixels;
    Rect target;  // in the target's pixels, counted from its upper-left corner, as are the clips
    Affine fromScreen;
    Affine toTarget;
    bool isUpright = true;  // no shape is turned
    Color layerTint;
    std::vector<Rect> clips;
    Rect clip;

    SDL_Texture* batchTexture = nullptr;
    SDL_BlendMode batchBlend = SDL_BLENDMODE_BLEND;
    bool isBatchClipped = false;  // by the renderer, for what is turned and sticks out
    std::vector<std::array<SDL_Vertex, 4>> shapes;
    std::vector<int> triangles;  // the corners of two for each shape; the same for every batch
};

}  // namespace engine
