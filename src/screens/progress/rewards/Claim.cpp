#include "progress/rewards/Claim.h"

#include "app/state/states.h"
#include "app/tool/OneAtATime.h"
#include "backend/firebase.h"
#include "player/persistence/userData_transfer.h"
#include "progress/rewards/Orders.h"

namespace orvanthal {
namespace {

// Not once the server has refused something, nor when another device has opened the account.
bool canGive() {
    return !userData_transfer::isBlockedByServerResult && firebase::isSigned() &&
           states::gameDataStatus() == GameDataStatus::Loaded;
}

}  // namespace

engine::Task<bool> Claim::Run(Claim claim, bool& isRunning) {
    const OneAtATime run{isRunning};
    if (!run) co_return false;
    co_return co_await Run(claim);
}

engine::Task<bool> Claim::Run(Claim claim) {
    const auto turn = co_await Orders::turns.TakeSeen();
    if (claim.check && canGive()) {
        const bool isAllowed = co_await claim.check();
        if (!isAllowed) co_return false;
    }
    if (canGive()) co_return co_await Orders::Give(claim);
    if (claim.isEarned) Orders::NoteLate(claim);
    co_return false;
}

}  // namespace orvanthal
