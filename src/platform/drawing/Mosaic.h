#pragma once

#include <vector>

#include "platform/base/Affine.h"
#include "platform/base/Color.h"
#include "platform/base/Rect.h"
#include "platform/drawing/Drawable.h"
#include "platform/drawing/Picture.h"

namespace engine {

// Hundreds of pictures that stand still among themselves, like the ground of a map: one thing of the world,
// where nodes with sprites would each be sorted and looked after. In templates, the lowest tile first:
// <Mosaic order="-1000"> <tile picture="battle/map/patch" pos="3 4" rotation="90" scale="1.3" …/> … </Mosaic>
// A tile also takes the size, colour and flips of a sprite.
class Mosaic final : public Drawable {
public:
    void Draw(Painter& painter) override;
    void Read(const Attributes& attributes) override;
    void ReadPart(const Attributes& attributes) override;

private:
    struct Tile {
        Affine place;
        Rect area;
        Color color;
        PictureRef picture;
    };

    std::vector<Tile> tiles;
};

}  // namespace engine
