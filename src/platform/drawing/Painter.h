#pragma once

#include <memory>
#include <span>

#include "platform/base/Affine.h"
#include "platform/base/Color.h"
#include "platform/base/Rect.h"
#include "platform/drawing/Picture.h"

namespace engine {

class Texture;

// A piece of a texture (from 0 to 1, from its upper-left corner) that is stretched over a rectangle.
struct Piece {
    Rect area;
    Rect part;
    Color color;
};

// Takes the drawing calls of one frame, in order, and hands them to the graphics device in few batches.
class Painter {
public:
    virtual ~Painter() = default;

    // From the drawing node's units to what is drawn on; set before each node draws.
    virtual void SetTransform(const Affine& toTarget) = 0;
    virtual const Affine& Transform() const = 0;
    // How many pixels a unit of the drawing node covers.
    virtual float PixelsPerUnit() const = 0;

    // A picture stretched over a rectangle; its borders keep their size when `isSliced`.
    virtual void DrawPicture(const Picture& picture, const Rect& area, Color tint, bool isSliced) = 0;
    virtual void DrawPieces(const Texture& texture, std::span<const Piece> pieces) = 0;
    // A plain shape of four corners, given on the way around it.
    virtual void DrawShape(const Vec2 (&corners)[4], Color color) = 0;

    // Nothing is drawn outside a rectangle (in the current units) until the matching End.
    virtual void BeginClip(const Rect& area) = 0;
    virtual void EndClip() = 0;
    // What can be seen at all now, in the current units: to leave out what can't.
    virtual Rect Visible() const = 0;
};

}  // namespace engine
