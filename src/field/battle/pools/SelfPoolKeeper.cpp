#include "battle/pools/SelfPoolKeeper.h"

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "battle/pools/poolManager.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void SelfPoolKeeper::Init(std::string_view poolType, float duration) {
    type = poolType;
    left = duration;
}

void SelfPoolKeeper::update() {
    left -= engine::Clock::Delta();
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
