#pragma once

#include <string>

#include "app/tool/DateTime.h"
#include "items/generators/Reward_record.h"

namespace orvanthal {

// A gift or a mail that the player has asked for.
struct Post_consumable_item_info {
    std::string t_title;   // for the history
    std::string item_key;  // "ad" and "weekly" are the game's own gifts; any other is a mail on the server
    Reward_records rewards;
    bool isAd = false;  // paid for with an advert, and so also the daily gift
    DateTime asked{};   // an advert may run over midnight
};

}  // namespace orvanthal
