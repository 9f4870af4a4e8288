#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace orvanthal {

// Beats twice a second until it is ended. Nothing in the game uses it.
class Callbacker final : public engine::Component {
public:
    void Init(std::string c);
    void End();

    void update() override;

private:
    std::string callbackTo;
    bool isTimer = false;
    float timer = 0;
    float tick = 0;
};

}  // namespace orvanthal
