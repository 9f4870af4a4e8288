#include "progress/rewards/Claim.h"

#include "app/tool/OneAtATime.h"
#include "player/persistence/userData_transfer.h"
#include "shop/Shop_order.h"

namespace orvanthal {

engine::Task<bool> Claim::Run(Claim claim, bool& isRunning) {
    const OneAtATime run{isRunning};
    if (!run) co_return false;
    co_return co_await Run(claim);
}

engine::Task<bool> Claim::Run(Claim claim) {
    const auto turn = co_await Shop_order::turns.TakeSeen();
    if (userData_transfer::isBlockedByServerResult) co_return false;
    if (claim.check) {
        const bool isAllowed = co_await claim.check();
        if (!isAllowed) co_return false;
    }
    co_return co_await Shop_order::Give(claim);
}

}  // namespace orvanthal
