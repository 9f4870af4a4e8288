#include "progress/rewards/Claim.h"

#include "app/tool/OneAtATime.h"
#include "player/persistence/ProgressChange.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "shop/Shop_order.h"

namespace orvanthal {

engine::Task<bool> Claim::Run(Claim claim, bool& isRunning) {
    const OneAtATime run{isRunning};
    if (!run || claim.rewards.empty()) co_return false;
    const auto turn = co_await Shop_order::turns.Take();
    if (userData_transfer::isBlockedByServerResult) co_return false;
    std::string marks;
    if (claim.mark) {
        const ProgressChange change;
        const bool isMarked = co_await claim.mark();
        if (!isMarked) co_return false;
        marks = change.SinceThen();
    }
    const bool isGiven = co_await Shop_order::Give(marks, claim.rewards, claim.source, claim.price);
    if (!isGiven && !claim.takeBack && !marks.empty()) {
        ProgressChange::TakeBack(marks);
        userData_transfer::SaveAfterRefusal("process");
    }
    if (!isGiven && claim.takeBack) {
        engine::Task<> takingBack = claim.takeBack();
        // Saved before any wait, too: the player has an error on screen whose button ends the game.
        userData_transfer::SaveAfterRefusal("process");
        co_await takingBack;
        userData_transfer::SaveAfterRefusal("process");
    }
    co_return isGiven;
}

}  // namespace orvanthal
