#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// For messages that end the game. What was under way when one came may still open windows: they go behind it.
class StayInFront final : public engine::Component {
public:
    void update() override;
};

}  // namespace orvanthal
