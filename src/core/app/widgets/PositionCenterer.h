#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Moves its node to the middle of the world.
class PositionCenterer final : public engine::Component {
public:
    void awake() override;
};

}  // namespace orvanthal
