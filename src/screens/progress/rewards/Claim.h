#pragma once

#include <functional>
#include <string>

#include "platform/tasks/Task.h"
#include "player/wallet/Payment.h"
#include "progress/generators/Reward_record.h"

namespace orvanthal {

// A reward that may be had only once, or for a price. The mark is set and saved before anything is given, so
// no crash gives it twice; when nothing was given, the mark is taken back, so the player may try again. If
// only the server's answer was lost, the next start sets it once more.
//
//     Claim claim{"quest", rewards};
//     claim.mark = [id]() -> Task<bool> {
//         if (!isDone(id)) co_return false;
//         userData::SetQuest_complete(id);
//         co_return true;
//     };
//     claim.takeBack = [id, before]() -> Task<> { co_return userData::SetQuest_state(id, before); };
//     const bool isGiven = co_await Claim::Run(claim, isClaiming);
struct Claim {
    // Whether the rewards were given. Does nothing while another run holds the same flag.
    static engine::Task<bool> Run(Claim claim, bool& isRunning);

    std::string source;
    Reward_records rewards;
    // Checks that the player may have the reward, then notes it as taken or takes its price. False, with
    // nothing changed, ends the claim. Run saves "process" after each of the two.
    std::function<engine::Task<bool>()> mark = {};
    std::function<engine::Task<>()> takeBack = {};  // without it, the save's progress is as it was before
    Payment price = {};                             // taken in the same write that gives the rewards
};

}  // namespace orvanthal
