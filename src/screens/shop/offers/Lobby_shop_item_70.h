#pragma once

#include "items/generators/Reward_record.h"

namespace orvanthal {

class Lobby_shop_item;

// The starter pack, once for each player.
class Lobby_shop_item_70 {
public:
    static constexpr int shopId = 70;

    static void SetUI(Lobby_shop_item& cell);
    static Reward_records Make_rewards(int id, int count);
};

}  // namespace orvanthal
