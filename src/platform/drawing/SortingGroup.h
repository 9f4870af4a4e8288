#pragma once

#include "platform/drawing/Drawable.h"

namespace engine {

// Keeps the sprites of one thing together: what lies below its node is sorted by itself and takes one
// place in the world's order. In templates: <SortingGroup order="100"/>
class SortingGroup final : public Drawable {
public:
    void SetOrder(int newOrder) { order = newOrder; }

    void Draw(Painter& /*painter*/) override {}
    int Order() const override { return order; }
    bool IsGroup() const override { return true; }
    void Read(const Attributes& attributes) override;

private:
    int order = 0;
};

}  // namespace engine
