#pragma once

#include "platform/scene/Component.h"

namespace engine {
class Image;
}

namespace orvanthal {

// Lets the bar of its node glide to empty or to a value, then removes itself. Nothing in the game uses it.
class ExpBar final : public engine::Component {
public:
    void SetToZero();
    void SetToValue(float value);  // below what the bar shows: it begins again at empty

    void update() override;

private:
    bool isDecrease = false;
    bool isIncrease = false;
    engine::Ref<engine::Image> bar;
    float targetValue = 0;
    float speed = 2;
};

}  // namespace orvanthal
