#pragma once

#include <functional>
#include <string>

#include "items/generators/Reward_record.h"
#include "platform/tasks/Task.h"
#include "player/wallet/Payment.h"

namespace orvanthal {

// A reward that may be had only once, or for a price; or a price without a reward. What the save notes of it,
// the wallet's share and the items are given together or not at all, wherever the game may be killed or an
// answer lost: the next start finishes what was begun, or takes it back (see Orders).
//
//     Claim claim{"quest", rewards};
//     claim.mark = [id] {
//         if (!isDone(id)) return false;
//         userData::SetQuest_complete(id);
//         return true;
//     };
//     const bool isGiven = co_await Claim::Run(claim, isClaiming);
struct Claim {
    // Whether the rewards were given. Does nothing while another run holds the same flag.
    static engine::Task<bool> Run(Claim claim, bool& isRunning);
    static engine::Task<bool> Run(Claim claim);  // where the caller sees to that, or the mark

    // An owned item gets that level or grade: `stat` is "level_id" or "grade_id".
    struct Rise {
        std::string category = {};
        int uniqueId = 0;
        std::string stat = {};
        int value = 0;
    };

    std::string source;
    Reward_records rewards;
    Payment price = {};
    Rise rise = {};
    // Whether the player may have it, where that takes a question to the server. Who may not has been told.
    std::function<engine::Task<bool>()> check = {};
    // Notes in the player's progress all that the claim changes, with the deeds that quests count. False,
    // with nothing changed, ends the claim.
    std::function<bool()> mark = {};
    // When nothing was given, and the progress is as it was before the mark.
    std::function<void()> takeBack = {};
    bool isQuiet = false;  // resources that come without a dialog
    // By a battle or an advert, and can't be claimed again: the next start gives it, whatever happens now.
    bool isEarned = false;
    // Has a price, and is made even on a device without room to note it: a time is over.
    bool isOwed = false;
    // The battle that has earned it: "boss", and "clear" or "defeat".
    std::string map = {};
    std::string result = {};
    // The server learns of the mark before anything is given, so that no other device makes the claim, too.
    bool isToldFirst = false;
};

}  // namespace orvanthal
