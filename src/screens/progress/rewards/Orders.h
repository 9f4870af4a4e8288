#pragma once

#include <string>

#include "items/generators/Reward_record.h"
#include "platform/tasks/Task.h"
#include "player/store/userData.h"
#include "player/wallet/Payment.h"
#include "player/wallet/Turns.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {

// Something on its way to the player: a purchase, a reward, a trade. Its shares lie in three places, the
// wallet on the server and the two saves, "process" and "items", and no write reaches more than one of them.
// So the device notes the order first, under a number, and each place takes that number in the same write as
// its share. Whatever ends the game in between, the next start finds out who lacks it, and does the rest; or
// takes everything back when the wallet never got it. Orders are made one after another, and their notes stay
// until the server has the saves: another device may go on from those before.
class Orders {
public:
    // Whoever gives something takes the turn before, and keeps it until Give or Swap is done.
    static inline Turns turns;

    static engine::Task<bool> Give(Claim claim);
    // Rewards for owned items, by their unique ids. They are gone by now, and not saved without them yet.
    static engine::Task<bool> Swap(std::string category, userData::Items items, Reward_records rewards,
                                   std::string source);
    // What was earned when nothing can be given any more: the player gets it with the next sign-in.
    static void NoteLate(Claim claim);
    // Gives that. Before, does the rest of the orders that the last run didn't finish, or another device knew
    // nothing of. Wallet and save must be loaded, and no new day begun yet: the marks may be of yesterday.
    static engine::Task<> Resume();
};

}  // namespace orvanthal
