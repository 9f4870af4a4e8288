#pragma once

#include <functional>

#include "platform/scene/Component.h"

namespace orvanthal {

// A pulse of distortion that begins strong and dies away. Nothing in the game uses it.
class DistortionController final : public engine::Component {
public:
    void PlayEffect();

    void update() override;
    void onDisable() override;

    std::function<void(float strength)> distortionMaterial;  // what shows the distortion
    float duration = 2;

private:
    float elapsed = 0;
    bool isPlaying = false;
};

}  // namespace orvanthal
