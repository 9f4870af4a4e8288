#pragma once

#include <functional>
#include <string>

#include "platform/tasks/Task.h"
#include "player/wallet/Payment.h"
#include "progress/rewards/Reward_record.h"

namespace orvanthal {

// A purchase on its way to the player. The wallet takes price and resources in one write, but items go into
// the save, and only after the server's answer. So the device notes them first, under a number that the
// wallet takes in that same write: if the answer never comes, the next start can tell that they were paid.
class Shop_order {
public:
    // Rewards::GetPurchased for `count` times the goods of that cell; -1 for goods that have no cell.
    static engine::Task<bool> Place(int shopId, int count, Reward_records rewards, std::string source,
                                    Payment payment, std::function<void()> onGiven);
    // A higher value in the player's save: "level_id" or "grade_id" of an owned item (its category and unique
    // id), the level of a "research" by its key, or of a "slot" of the life stone and its attribute.
    static engine::Task<bool> Raise(std::string kind, int id, std::string stat, int value, Payment payment,
                                    std::string source);
    // Gives what the player has paid and never got. Wallet and save must be loaded.
    static engine::Task<> Resume();
};

}  // namespace orvanthal
