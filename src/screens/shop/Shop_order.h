#pragma once

#include <functional>
#include <string>

#include "platform/tasks/Task.h"
#include "player/wallet/Payment.h"
#include "player/wallet/Turns.h"
#include "progress/generators/Reward_record.h"

namespace orvanthal {

// A purchase on its way to the player, or a reward that may be had only once. The wallet takes price and
// resources in one write, but the rest goes into the save, and only after the server's answer. So the device
// notes it first, under a number that the wallet takes in that same write: if the answer never comes, the
// next start can tell that the write was made, and does the rest. Orders are made one after another, so that
// one note a device is enough.
class Shop_order {
public:
    // Whoever marks something as taken takes the turn before, and keeps it until Give or Swap is done.
    static inline Turns turns;

    // Rewards::GetPurchased for `count` times the goods of that cell; -1 for goods that have no cell.
    static engine::Task<bool> Place(int shopId, int count, Reward_records rewards, std::string source,
                                    Payment payment, std::function<void()> onGiven);
    // The same for what the save notes as taken before it is given: `marks` is that ProgressChange.
    static engine::Task<bool> Give(std::string marks, Reward_records rewards, std::string source,
                                   Payment payment);
    // The same for owned items that the player gives in return, by their unique ids.
    static engine::Task<bool> Swap(std::string category, Record items, Reward_records rewards,
                                   std::string source);
    // A higher value in the player's save: "level_id" or "grade_id" of an owned item (its category and unique
    // id), the level of a "research" by its key, or of a "slot" of the life stone and its attribute.
    static engine::Task<bool> Raise(std::string kind, int id, std::string stat, int value, Payment payment,
                                    std::string source);
    // Does the rest of an order whose answer never came. Wallet and save must be loaded, and no new day begun
    // yet: the mark may be one of yesterday's.
    static engine::Task<> Resume();

private:
    static engine::Task<bool> Run(Record order, Reward_records rewards, std::string source, Payment payment,
                                  std::function<void()> onGiven);
};

}  // namespace orvanthal
