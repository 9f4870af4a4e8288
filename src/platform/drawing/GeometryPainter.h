#pragma once

#include <SDL.h>

#include <vector>

#include "platform/drawing/Painter.h"

namespace engine {

// Collects triangles of one texture and sends them to the renderer together. Clips are worked out here
// where that is easy, since every change of the renderer's own clip ends a batch.
class GeometryPainter final : public Painter {
public:
    explicit GeometryPainter(SDL_Renderer& renderer);

    // Begins a picture of a display of a size in pixels. The renderer's target may have more pixels than
    // that: so many times as many along each side.
    void Begin(Vec2 displaySize, float newDensity);
    void End();

    void SetTransform(const Affine& toScreen) override;
    const Affine& Transform() const override { return transform; }
    float PixelsPerUnit() const override;
    void DrawPicture(const Picture& picture, const Rect& area, Color tint, bool isSliced) override;
    void DrawPart(const Picture& picture, const Rect& area, const Rect& part, Color tint) override;
    void DrawTriangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices,
                       std::span<const int> indices) override;
    void BeginClip(const Rect& area) override;
    void EndClip() override;
    Rect Visible() const override;

    // Multiplied with the colours of everything that is drawn from now on.
    void SetLayerTint(Color color) { layerTint = color; }
    bool IsClipped() const { return !clips.empty(); }
    // Fills a part of the display, in pixels from its lower-left corner.
    void Fill(const Rect& area, Color color);

private:
    // A drawn rectangle on the target, and its piece of texture.
    struct Quad {
        Vec2 corners[4];  // clockwise from the upper left
        Rect bounds;
        Rect part;
    };

    Quad MakeQuad(const Rect& area) const;
    void DrawQuad(Quad& quad, const TexturePages::Patch& patch, Color tint);
    void DrawSlices(const Picture& picture, const Rect& area, Color tint);
    bool DrawInHalves(const Quad& quad, const TexturePages::Patch& patch, Color tint);
    void AddQuad(const Quad& quad, SDL_Color color);
    static void Cut(Quad& quad, const Rect& clip);
    void Flush();
    // Drawing without a graphics card cuts fractions off: neighbours would leave a gap between them.
    Vec2 Snapped(Vec2 corner) const;
    // Begins another batch where the next shape needs one.
    void Use(SDL_Texture* texture, SDL_BlendMode blend, const Rect& shape, bool isCut);
    Rect TargetBounds(const Rect& area) const;
    Vec2 ToTarget(Vec2 point) const { return toTarget.Point(point); }

    SDL_Renderer& renderer;
    bool needsWholePixels;
    float density = 1;
    Rect target;  // in the target's pixels, counted from its upper-left corner, as are the clips
    Affine transform;
    Affine toTarget;
    bool isUpright = true;  // no shape is turned
    Color layerTint;
    std::vector<Rect> clips;
    Rect clip;

    SDL_Texture* batchTexture = nullptr;
    SDL_BlendMode batchBlend = SDL_BLENDMODE_BLEND;
    Rect batchClip;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    std::vector<Vec2> placed;
};

}  // namespace engine
