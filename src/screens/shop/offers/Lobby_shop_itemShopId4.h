#pragma once

#include "items/generators/Reward_record.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// A series, once for each player: three adverts in their order, a gift for each, and at the end the daily
// treat for nothing.
class Lobby_shop_itemShopId4 {
public:
    static constexpr int shopId = 4;

    static void Init(engine::Node& cell);
    static void SetUI(engine::Node& cell);
    static void SetUI_section();  // ends with the series

    static void Press_shopId4_ad(int index);
    static void Press_shopId4_reward();
    static engine::Task<> Get_reward_byAd(int index);

private:
    static engine::Task<> TakeStep(int step, Reward_records rewards);

    static inline bool isClaiming = false;
};

}  // namespace orvanthal
