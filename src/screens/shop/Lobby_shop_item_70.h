#pragma once

#include <string>

#include "items/generators/Reward_record.h"

namespace orvanthal {

// The starter pack, once for each player.
class Lobby_shop_item_70 {
public:
    static constexpr int shopId = 70;

    static std::string desc();
    static Reward_records Make_rewards();
};

}  // namespace orvanthal
