#include "battle/pools/SelfPoolKeeper.h"

#include <cmath>

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "battle/pools/poolManager.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void SelfPoolKeeper::Init(std::string_view poolType, float duration) {
    type = poolType;
    left = duration;
    age = 0;
    start = GetNode().WorldPosition();
}

bool SelfPoolKeeper::Hides(engine::Vec2 place) const {
    constexpr float secondsToRise = 0.5f;  // out of the way of the next
    constexpr engine::Vec2 size{15, 8};
    const engine::Vec2 way = place - start;
    return age < secondsToRise && std::abs(way.x) < size.x && std::abs(way.y) < size.y;
}

void SelfPoolKeeper::update() {
    left -= engine::Clock::Delta();
    age += engine::Clock::Delta();
    if (left > 0) return;
    if (!states::isIngamePlay) {
        GetNode().Destroy();
    } else if (type.starts_with("tDamage_")) {
        poolManager::Keep(type, GetNode());
    } else {
        tool::tshow_error("SelfPoolKeeper : " + type);
        Destroy();
    }
}

}  // namespace orvanthal
