#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Lets a picture cover the whole screen, whatever its shape: grows its node, with all that stands on it,
// until no edge shows. It never shrinks it.
class ScreenCover final : public engine::Component {
public:
    void onEnable() override;
    void update() override;
};

}  // namespace orvanthal
