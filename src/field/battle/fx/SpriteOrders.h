#pragma once

#include "platform/drawing/SortingGroup.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// Draws what stands lower on the screen in front of what stands higher. In templates: <SpriteOrders/>, on
// the child "sprite" of a tower or an enemy.
class SpriteOrders final : public engine::Component {
public:
    void Init();
    void CheckUnit();
    void Set_order();
    // For a picture that is drawn so far above the place that it belongs to.
    void Set_rise(float units) { rise = units; }
    void Set_order_top();  // above everything, for the tower under the finger

    void start() override { Init(); }
    void update() override;

private:
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<engine::Node> trCenter;
    float rise = 0;
    bool isFixed = false;
    bool isGrabbed = false;
    bool isDummy = false;  // part of the lobby's backdrop
};

}  // namespace orvanthal
