#pragma once

#include <string_view>

#include "platform/base/Color.h"
#include "platform/base/Rect.h"
#include "platform/drawing/Drawable.h"
#include "platform/drawing/Picture.h"

namespace engine {

// A picture in the world, centred on its node. A hundred units of the picture are one unit of the node,
// unless it is given a size of its own. In templates:
// <Sprite picture="new/unit/0" color="#FFFFFF" order="3" size="2 2" flipX="false" flipY="false"/>
class Sprite final : public Drawable {
public:
    void SetPicture(std::string_view name) { SetPicture(Pictures::Get(name, *this)); }
    void SetPicture(PictureRef newPicture) { picture = std::move(newPicture); }
    const PictureRef& GetPicture() const { return picture; }
    // The channels of a tint may go above 1: (10, 0, 0) makes everything that isn't black glow red.
    void SetColor(Color newColor) { color = newColor; }
    Color GetColor() const { return color; }
    void SetFlip(bool horizontally, bool vertically);

    // In units of the node. Pictures with borders keep their corners.
    void SetSize(Vec2 newSize) { ownSize = newSize; }
    Vec2 Size() const;
    void SetOffset(Vec2 newOffset) { offset = newOffset; }  // from the node to the middle of the picture
    // The upright rectangle around the picture in the world.
    Rect Bounds() const;

    void Draw(Painter& painter) override;
    void Read(const Attributes& attributes) override;

private:
    bool isFlippedX = false;
    bool isFlippedY = false;
    PictureRef picture;
    Color color;
    Vec2 ownSize;  // zero: the picture's natural size
    Vec2 offset;
};

}  // namespace engine
