#include "app/gains/Fx_spawn.h"

#include <algorithm>

#include "app/tool/v.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void Fx_spawn::Init(engine::Node& target) {
    for (engine::Sprite* sprite : target.FindAllBelow<engine::Sprite>()) {
        const std::string& name = sprite->GetNode().Name();
        const bool isBody = name.find("shadow") == std::string::npos && name.find("pos") == std::string::npos;
        if (isBody) sps.emplace_back(sprite);
    }
    timer = 2;
    g = 10;
    isPlay = true;
    Set_color({1, g, 1, 1});
}

void Fx_spawn::Set_color(engine::Color color) {
    for (const auto& sprite : sps) {
        if (sprite) sprite->SetColor(color);
    }
}

void Fx_spawn::Reset() {
    Set_color(v::color_white);
    GetNode().Destroy();
}

void Fx_spawn::update() {
    if (!isPlay) return;
    timer -= engine::Clock::Delta();
    g = std::max(1.0f, g - 0.3f);
    timer < 0 ? Reset() : Set_color({1, g, 1, 1});
}

}  // namespace orvanthal
