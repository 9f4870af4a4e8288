#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// The first picture: the boot sequence runs behind it and fills its bar.
class Splash final : public engine::Component {
public:
    void start() override;
};

}  // namespace orvanthal
