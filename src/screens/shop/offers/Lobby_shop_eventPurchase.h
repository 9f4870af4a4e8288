#pragma once

#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// A present on each of the five days that begin with the player's first purchase for money: the panel "event"
// of the shop's diamond list. A day that passes is missed, and the event never comes again.
//
// The player's rewarded days tell how it stands: none before the purchase, 0 until the first claim, 1 to 5
// for the days claimed, 6 when it is over.
class Lobby_shop_eventPurchase {
public:
    static void Show();  // or ends the event, when its days have passed
    static void Hide();
    static void Set_start_event();  // with every purchase

    static int Get_dayId_current();  // 0 on the day of the purchase; -1 while the event doesn't run
    static bool IsRewarded_today();

private:
    static engine::Node& Panel();
    static void SetUI();
    static void SetUI_item(int id);
    static engine::Task<> Press_reward(int id);
    static void Set_end_event();

    static inline engine::Ref<engine::Node> tr;
    static inline bool isClaiming = false;
};

}  // namespace orvanthal
