#pragma once

#include <string_view>

#include "app/state/PerPlayer.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The daily ladder of the shop: six steps, by turns gems for nothing and a box for an advert.
class Lobby_shop_item_100 {
public:
    struct Step {
        std::string_view key;  // of a resource; empty beyond the last step
        int amount = 0;
        bool isPriceAd = false;
    };
    static Step Get_rewardValue();  // of the step that is next
    static bool isFinished() { return Get_rewardValue().key.empty(); }

    static engine::Node& trItem();
    static void SetUI();
    static void Press();
    static engine::Task<> Get_reward();

private:
    static void SetUI_icon(std::string_view key);
    static void SetUI_desc(std::string_view key, int amount);
    static void SetUI_btn(bool isPriceAd);

    static inline PerPlayer<int> askedStep = 0;
    static inline bool isClaiming = false;
};

}  // namespace orvanthal
