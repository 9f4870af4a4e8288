#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// The tutorial's finger: stays on the node that it points at.
class Finger_positioner final : public engine::Component {
public:
    void update() override;

private:
    bool isTracking = false;
    engine::Ref<engine::Node> trTarget;

public:
    // --- Nothing in the game calls these. ---
    void Set_position(engine::Node& tr);
};

}  // namespace orvanthal
