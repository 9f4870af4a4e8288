#pragma once

#include "player/store/userData.h"

namespace orvanthal {

// The daily treat: three kinds of goods, once a day.
class Lobby_shop_item_5 {
public:
    static constexpr int shopId = 5;

    static int leftToday() { return userData::Get_isAbleToday_item5() ? 1 : 0; }
    static void BeginDay() { userData::Set_isAbleToday_item5(true); }
    static void NoteBought(int /*id*/, int /*count*/) { userData::Set_isAbleToday_item5(false); }
};

}  // namespace orvanthal
