#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Turns the mask of its node on once the game runs: templates can then be edited without it.
class MaskActivator final : public engine::Component {
public:
    void start() override;
};

}  // namespace orvanthal
