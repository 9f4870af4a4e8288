#pragma once

#include "app/config/config_limit.h"
#include "player/store/userData.h"

namespace orvanthal {

// What the slots of the life stone need to level up: four kinds of goods, once a day.
class Lobby_shop_item_6 {
public:
    static constexpr int limitOfDay = config_limit::COUNT_SLOTLEVELUP_PACKAGE_DAILY_MAX;

    static int leftToday() { return limitOfDay - userData::Get_usageCount_slotLevelup_package_daily(); }
    static void BeginDay() { userData::Reset_usageCount_slotLevelup_package_daily(); }
    static void NoteBought(int /*id*/, int /*count*/) {
        userData::Increase_usageCount_slotLevelup_package_daily();
    }
};

}  // namespace orvanthal
