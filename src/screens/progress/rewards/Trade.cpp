/*
 * Takes items out of the player's store, asks Orders::Swap to exchange them for the rewards, and
 * puts them back if that returns false or throws. The turn is held until Run returns, so it also
 * spans the way back.
 */
#include "progress/rewards/Trade.h"

#include <exception>
#include <string>
#include <utility>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/store/userData_myItems.h"
#include "progress/rewards/Orders.h"

namespace orvanthal {

engine::Task<bool> Trade::Run(Trade trade) {
    const auto turn = co_await Orders::turns.TakeSeen();
    userData::Items before = userData::data_myItems[trade.category];
    userData::Items spent;
    for (const int uniqueId : trade.uniqueIds) {
        const Item_record* item = before.Find(uniqueId);
        if (!item) co_return false;  // another trade was quicker
        spent.Set(uniqueId, *item);
    }
    // Nothing is removed until every id has been found, so a missing third item leaves the first
    // two untouched.
    for (const int uniqueId : trade.uniqueIds) userData_myItems::Remove(uniqueId, trade.category);
    bool isGiven = false;
    try {
        trade.redraw();
        isGiven = co_await Orders::Swap(trade.category, spent, trade.rewards, trade.source);
    } catch (...) {
        engine::Log::Error("TRADE FAILED : " + engine::Errors::Text(std::current_exception()));
    }
    if (isGiven) co_return true;

    // Each goes back to its old place. A save may have been written without them by now.
    userData::Items& owned = userData::data_myItems[trade.category];
    // Current entries overwrite the copy: with 1, 2, 3 before, 2 given and 4 gained meanwhile, the
    // result is 1, 2, 3, 4.
    for (const auto& [uniqueId, item] : owned) before.Set(uniqueId, item);
    owned = std::move(before);
    userData_transfer::SaveAfterRefusal("items");
    trade.redraw();
    co_return false;
}

}  // namespace orvanthal
