#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Lets the game draw as often as the screen shows.
class iOSRefreshRateChecker final : public engine::Component {
public:
    float _GetNativeRefreshRate() const;

    void start() override;
};

}  // namespace orvanthal
