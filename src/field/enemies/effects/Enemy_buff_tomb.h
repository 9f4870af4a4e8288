#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Sits on a tomb, from which enemies of the waves rise until it crumbles.
class Enemy_buff_tomb final : public engine::Component {
public:
    void update() override;
    void onDestroy() override;

    static constexpr float duration = 10;
    float timer = duration;
};

}  // namespace orvanthal
