#pragma once

#include "platform/drawing/Drawable.h"

namespace engine {

// Keeps the sprites of one thing together: what lies below its node is sorted by itself and takes one
// place in the world's order. In templates: <SortingGroup order="100"/>
class SortingGroup final : public Drawable {
public:
    SortingGroup() { isGroup = true; }

    void Draw(Painter& /*painter*/) override {}
    bool ShowsIn(const Rect& /*view*/) const override { return false; }
    void Read(const Attributes& attributes) override;
};

}  // namespace engine
