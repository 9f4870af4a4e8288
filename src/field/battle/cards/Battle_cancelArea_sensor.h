#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Keeps the cancel area in the hand's place for as long as a tower is dragged.
class Battle_cancelArea_sensor final : public engine::Component {
public:
    void update() override;
};

}  // namespace orvanthal
