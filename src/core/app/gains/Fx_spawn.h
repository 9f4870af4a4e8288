#pragma once

#include <vector>

#include "platform/drawing/Sprite.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// Lets the sprites of something new glow green and fade back; then its own node goes. Only Fx uses it.
// In templates: <Fx_spawn/>
class Fx_spawn final : public engine::Component {
public:
    void Init(engine::Node& target);
    void Set_color(engine::Color color);
    void Reset();

    void update() override;

private:
    std::vector<engine::Ref<engine::Sprite>> sps;
    float timer = 0;
    float g = 1;
    bool isPlay = false;
};

}  // namespace orvanthal
