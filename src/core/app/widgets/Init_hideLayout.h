#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Puts its window off the screen when the scene is made.
class Init_hideLayout final : public engine::Component {
public:
    void awake() override;
};

}  // namespace orvanthal
