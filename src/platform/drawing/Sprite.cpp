/*
 * Draws a picture around an offset from the node's origin, in its own size if one is set and
 * otherwise in the picture's natural size. Bounds gives the upright rectangle around it in the
 * world.
 */
#include "platform/drawing/Sprite.h"

#include <algorithm>

#include "platform/drawing/Painter.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"

namespace engine {

void Sprite::SetFlip(bool horizontally, bool vertically) {
    isFlippedX = horizontally;
    isFlippedY = vertically;
}

Vec2 Sprite::Size() const {
    if (ownSize != Vec2{}) return ownSize;
    return picture ? picture->Size() * Picture::worldUnit : Vec2{};
}

Rect Sprite::Bounds() const {
    const Affine& world = GetNode().World();
    const Vec2 half = Size() * 0.5f;
    // A half size of 2 by 1 turned by 90 degrees has the axes (0, 1) and (-1, 0) and so reaches 1
    // by 2.
    const Vec2 reach = {std::abs(world.xAxis.x) * half.x + std::abs(world.yAxis.x) * half.y,
                        std::abs(world.xAxis.y) * half.x + std::abs(world.yAxis.y) * half.y};
    const Vec2 middle = world.Point(offset);
    return {middle - reach, middle + reach};
}

void Sprite::Draw(Painter& painter) {
    if (!picture || color.a <= 0) return;
    const Vec2 flip{isFlippedX ? -1.0f : 1.0f, isFlippedY ? -1.0f : 1.0f};
    const Vec2 half = Size() * 0.5f;
    if (ownSize == Vec2{} || !picture->HasBorders()) {
        // A flip swaps the corners: with a half width of 2, the area runs from 2 to -2.
        painter.DrawPicture(*picture, {offset - half * flip, offset + half * flip}, color, false);
        return;
    }
    // Borders are measured in the picture's units, and on an area that is the right way round.
    const Vec2 reach = half / Picture::worldUnit;
    const Affine before = painter.Transform();
    // Here the flip and the change of units go into the transform, so a half width of 2 becomes a
    // reach of 200.
    painter.SetTransform(before * Affine::Make(offset, 0, flip * Picture::worldUnit));
    painter.DrawPicture(*picture, {-reach, reach}, color, true);
    painter.SetTransform(before);
}

void Sprite::Read(const Attributes& attributes) {
    if (attributes.Has("picture")) picture = Pictures::Get(attributes.Text("picture"), attributes);
    color = attributes.Color("color", color);
    SetOrder(attributes.Whole("order", Order()));
    ownSize = attributes.Pair("size", ownSize);
    SetFlip(attributes.Flag("flipX", isFlippedX), attributes.Flag("flipY", isFlippedY));
}

}  // namespace engine
