#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace orvanthal {

// Gives a damage number back to its pool after some seconds of game time.
class SelfPoolKeeper final : public engine::Component {
public:
    void Init(std::string_view type, float duration);

    void update() override;
    void onEnable() override { ++running; }
    void onDisable() override { --running; }

    static inline int running = 0;  // as many as numbers show

private:
    std::string type;
    float left = 0;
};

}  // namespace orvanthal
