#pragma once

#include "app/tool/tool.h"
#include "player/clock/TimeManager_stamp.h"

namespace orvanthal {

// A cell that is cheaper for a day. Switched off: no cell is chosen. Nothing in the game uses it.
class Lobby_shop_discount {
public:
    static constexpr float discount_amount = 0.3f;
    static constexpr int selected_discount_id = -1;

    static int getDiscountId() { return selected_discount_id; }
    static float discounted_price(float price) {
        return tool::ToFloat(tool::StrF0((1 - discount_amount) * price));
    }
    static bool isFinish() { return TimeManager_stamp::isFinish(stamp, seconds); }
    static int leftSec() { return TimeManager_stamp::leftSec(stamp, seconds); }

private:
    static constexpr const char* stamp = "discount";
    static constexpr int seconds = 86400;
};

}  // namespace orvanthal
