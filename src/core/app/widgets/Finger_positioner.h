#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// The tutorial's finger: stays on the node that it points at.
class Finger_positioner final : public engine::Component {
public:
    void Set_position(engine::Node& tr);

    void update() override;

private:
    bool isTracking = false;
    engine::Ref<engine::Node> trTarget;
};

}  // namespace orvanthal
