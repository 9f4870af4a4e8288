#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Stands on the first object of the scene: shows the splash and goes.
class gameStarter final : public engine::Component {
public:
    void awake() override;
};

}  // namespace orvanthal
