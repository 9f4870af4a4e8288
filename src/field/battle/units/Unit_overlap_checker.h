#pragma once

#include <vector>

#include "platform/scene/Node.h"

namespace orvanthal {

// On a dragged tower: tells whether it may be built where it hovers, and tints its footprint green or red.
class Unit_overlap_checker final : public engine::Component {
public:
    static bool IsFreeCell(engine::Vec2 point);  // building ground on which nothing stands

    // One answer for each cell that the tower covers.
    std::vector<bool> IsWalkables();
    void Set_sprites_overlaped(const std::vector<bool>& result);

    void awake() override;

private:
    std::vector<engine::Ref<engine::Node>> trSensors;
    engine::Ref<engine::Node> objOverRap;
};

}  // namespace orvanthal
