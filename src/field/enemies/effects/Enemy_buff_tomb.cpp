#include "enemies/effects/Enemy_buff_tomb.h"

#include "battle/map/Map.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void Enemy_buff_tomb::update() {
    timer -= engine::Clock::Delta();
    if (timer < 0) GetNode().Destroy();
}

void Enemy_buff_tomb::onDestroy() {
    std::erase_if(Map::tomb_instance, [&](const auto& tomb) { return !tomb || tomb == &GetNode(); });
}

}  // namespace orvanthal
