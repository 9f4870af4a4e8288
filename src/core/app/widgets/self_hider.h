#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Hides its node as soon as the scene runs.
class self_hider final : public engine::Component {
public:
    void start() override;
};

}  // namespace orvanthal
