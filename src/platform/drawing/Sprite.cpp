#include "platform/drawing/Sprite.h"

#include <algorithm>

#include "platform/drawing/Painter.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"

namespace engine {
namespace {

constexpr float unitsPerPictureUnit = 0.01f;

}  // namespace

void Sprite::SetFlip(bool horizontally, bool vertically) {
    isFlippedX = horizontally;
    isFlippedY = vertically;
}

Vec2 Sprite::Size() const {
    if (ownSize != Vec2{}) return ownSize;
    return picture ? picture->Size() * unitsPerPictureUnit : Vec2{};
}

Rect Sprite::Bounds() const {
    const Affine& world = GetNode().World();
    const Vec2 half = Size() * 0.5f;
    const Vec2 reach = {std::abs(world.xAxis.x) * half.x + std::abs(world.yAxis.x) * half.y,
                        std::abs(world.xAxis.y) * half.x + std::abs(world.yAxis.y) * half.y};
    return {world.origin - reach, world.origin + reach};
}

void Sprite::Draw(Painter& painter) {
    if (!picture || color.a <= 0) return;
    const Vec2 half = Size() * 0.5f;
    Rect area{-half, half};
    if (isFlippedX) std::swap(area.min.x, area.max.x);
    if (isFlippedY) std::swap(area.min.y, area.max.y);
    const bool isSliced = ownSize != Vec2{} && picture->HasBorders();
    if (!isSliced) {
        painter.DrawPicture(*picture, area, color, false);
        return;
    }
    // Borders are measured in the picture's units.
    const Affine before = painter.Transform();
    painter.SetTransform(before * Affine::Make({}, 0, {unitsPerPictureUnit, unitsPerPictureUnit}));
    painter.DrawPicture(*picture, {area.min / unitsPerPictureUnit, area.max / unitsPerPictureUnit}, color,
                        true);
    painter.SetTransform(before);
}

void Sprite::Read(const Attributes& attributes) {
    if (attributes.Has("picture")) SetPicture(attributes.Text("picture"));
    color = attributes.Color("color", color);
    SetOrder(attributes.Whole("order", Order()));
    ownSize = attributes.Pair("size", ownSize);
    SetFlip(attributes.Flag("flipX", isFlippedX), attributes.Flag("flipY", isFlippedY));
}

}  // namespace engine
