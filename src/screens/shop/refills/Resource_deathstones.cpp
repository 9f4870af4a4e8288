// The part of Resource that brings death stones back over time.

#include <algorithm>

#include "app/config/config_cooltime.h"
#include "app/config/config_limit.h"
#include "app/state/states.h"
#include "items/generators/Rewards_generator.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {

engine::Task<> Resource::ChargeDeathstone_byTime() {
    // The day's refill comes first, and a battle is paid with what the player had.
    if (states::isIngamePlay) co_return;
    const bool isRefilled = co_await TimeManager_stamp::IsCheckedToday_daily();
    if (!isRefilled) co_return;
    const int current = co_await getValue("stone_death");
    if (current >= config_limit::stone_death_max) co_return;
    const int left = TimeManager_stamp::leftSec(stoneStamp, config_cooltime::charge_deathstone);
    if (left >= 0) co_return;
    const int count = -left / config_cooltime::charge_deathstone + 1;
    const int towardsNext = -left % config_cooltime::charge_deathstone;
    const int grant = std::min(count, config_limit::stone_death_max - current);
    Claim claim{"timecharge_stone_death", {Rewards_generator::Get_resource("stone_death", grant)}};
    claim.isQuiet = true;
    claim.mark = [towardsNext] {
        TimeManager_stamp::Check(stoneStamp, -towardsNext);
        return true;
    };
    co_await Claim::Run(claim, isCharging_deathstone);
}

}  // namespace orvanthal
