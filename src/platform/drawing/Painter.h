#pragma once

#include <memory>
#include <span>

#include "platform/base/Affine.h"
#include "platform/base/Color.h"
#include "platform/base/Rect.h"
#include "platform/drawing/Picture.h"

namespace engine {

class Texture;

// A corner of a drawn triangle, in the units of the node that draws; the place in the texture from 0 to 1,
// from its upper-left corner.
struct Vertex {
    Vec2 position;
    Color color;
    Vec2 texture;
};

// Takes the drawing calls of one frame, in order, and hands them to the graphics device in few batches.
class Painter {
public:
    virtual ~Painter() = default;

    // From the drawing node's units to the pixels of the display (from its lower-left corner); set before
    // each node draws.
    virtual void SetTransform(const Affine& toScreen) = 0;
    virtual const Affine& Transform() const = 0;
    // How many pixels a unit of the drawing node covers.
    virtual float PixelsPerUnit() const = 0;

    // A picture stretched over a rectangle; its borders keep their size when `isSliced`.
    virtual void DrawPicture(const Picture& picture, const Rect& area, Color tint, bool isSliced) = 0;
    // A part of a picture, from 0 to 1 of its width and height (filled bars).
    virtual void DrawPart(const Picture& picture, const Rect& area, const Rect& part, Color tint) = 0;
    // Any shape. Without a texture it is filled with the colours of its corners.
    virtual void DrawTriangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices,
                               std::span<const int> indices) = 0;

    // Nothing is drawn outside a rectangle (in the current units) until the matching End.
    virtual void BeginClip(const Rect& area) = 0;
    virtual void EndClip() = 0;
    // What can be seen at all now, in the current units: to leave out what can't.
    virtual Rect Visible() const = 0;
};

}  // namespace engine
