#pragma once

#include <optional>
#include <string>

#include "items/generators/Reward_record.h"
#include "player/store/Record.h"
#include "player/store/userData.h"
#include "player/wallet/Payment.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {

// What the device notes of an order, so that the next start can finish it or take it back (see Orders).
// That start may be another version of the game: a key on disk never changes, and what a note lacks is 0
// or empty.
struct OrderNote {
    // What the player gives for the rewards, as when merging.
    struct Spent {
        std::string category;
        userData::Items items;
    };

    static OrderNote Of(const Claim& claim);
    static OrderNote Read(const Record& record);
    Record Write() const;

    bool HasRise() const { return !rise.stat.empty(); }
    bool HasItemsShare() const { return !items.empty() || spent || HasRise(); }  // in the save "items"

    int number = 0;  // once it is noted
    int former = 0;  // the wallet's last order when this one began
    std::string source;
    Reward_records items;
    Reward_records resources;
    Payment::Prices prices;
    std::string receipt;  // as in the payment; empty for none
    bool isEarned = false;
    std::string map;  // and result: as in the claim
    std::string result;
    Claim::Rise rise;
    std::optional<Spent> spent;
    std::string marks;  // see ProgressChange; empty for none
};

}  // namespace orvanthal
