/*
 * Reads tiles one by one and draws them in that order, so a later tile covers an earlier one. Each
 * has a place relative to the node, which Draw applies on top of the painter's transform.
 */
#include "platform/drawing/Mosaic.h"

#include "platform/drawing/Painter.h"
#include "platform/scene/Attributes.h"

namespace engine {

void Mosaic::Draw(Painter& painter) {
    const Affine before = painter.Transform();
    for (const Tile& tile : tiles) {
        painter.SetTransform(before * tile.place);
        painter.DrawPicture(*tile.picture, tile.area, tile.color, false);
    }
    painter.SetTransform(before);
}

void Mosaic::Read(const Attributes& attributes) { SetOrder(attributes.Whole("order", Order())); }

void Mosaic::ReadPart(const Attributes& tile) {
    PictureRef picture = Pictures::Get(tile.Text("picture"), tile);
    const Vec2 flip{tile.Flag("flipX") ? -1.0f : 1.0f, tile.Flag("flipY") ? -1.0f : 1.0f};
    const Affine place =
        Affine::Make(tile.Pair("pos"), tile.Number("rotation"), tile.Pair("scale", {1, 1}) * flip);
    // Half the size to each side of the place: without a size, 200 picture units reach 200 * 0.01
    // * 0.5 = 1 unit.
    const Vec2 reach = tile.Pair("size", picture->Size() * Picture::worldUnit) * 0.5f;
    tiles.push_back({place, {-reach, reach}, tile.Color("color"), std::move(picture)});
}

}  // namespace engine
