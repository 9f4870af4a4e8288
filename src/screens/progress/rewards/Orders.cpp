#include "progress/rewards/Orders.h"

#include <algorithm>
#include <cstdlib>
#include <string>

#include "app/windows/BusyOverlay.h"
#include "backend/documents/CloudCall.h"
#include "backend/documents/firebase_store.h"
#include "backend/firebase.h"
#include "platform/base/Log.h"
#include "platform/preferences/Preferences.h"
#include "platform/random/SecureRandom.h"
#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/persistence/ProgressChange.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/SaveTrouble.h"
#include "player/persistence/UniqueIds.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/store/userData_myItems.h"
#include "player/wallet/Resource.h"
#include "progress/rank/Rank.h"
#include "progress/results/Dialog_result.h"
#include "progress/rewards/OrderNote.h"
#include "progress/rewards/Rewards.h"

namespace orvanthal {
namespace {

// An order waits for its player and its server, whoever else plays on this device. So does what came too
// late.
std::string orderPreference() { return CloudCall::Collection("order") + "_" + firebase::uid(); }
std::string latePreference(const std::string& uid) { return CloudCall::Collection("late") + "_" + uid; }

Record readNotes(const std::string& preference) {
    if (!engine::Preferences::Has(preference)) return {};
    return JsonReader::Read<Record>(engine::Preferences::GetText(preference));
}

// ---- What each save knows of this device's last order: its number, once it has its share. The same below 0
// says that "process" has the marks only, and that "items" lacks what is given in return.

int progressState() { return userData::GetValue(firebase_store::OrderKey()); }
void setProgressState(int state) { userData::SetValue(firebase_store::OrderKey(), state); }

int itemsState() {
    const int* state = userData::data_items_orders.Find(firebase_store::OrderKey());
    return state ? *state : 0;
}
void setItemsState(int state) { userData::data_items_orders.Set(firebase_store::OrderKey(), state); }

// Above all that the wallet and the saves know of, and hardly ever that of an order whose write comes late.
int newOrderNumber() {
    const int last =
        std::max({firebase_store::LastOrder(), std::abs(progressState()), std::abs(itemsState())});
    return last + 1 + std::stoi(engine::SecureRandom::HexDigits(2), nullptr, 16);
}

// A save that has its share of a later order has that of this one, too.
bool isInSave(int state, int number) { return state == number || std::abs(state) > number; }

// ---- The notes on the device

// By their numbers, in the order in which they were made.
Record notedOrders() { return readNotes(orderPreference()); }

// False when the device has no room for it.
bool noteOrder(OrderNote& order, Payment& payment) {
    order.number = payment.order = newOrderNumber();
    order.former = firebase_store::LastOrder();
    Record noted = userData_transfer::isSaved() ? Record{} : notedOrders();
    noted.Set(std::to_string(order.number), order.Write());
    return engine::Preferences::TrySet(orderPreference(), JsonWriter::Write(noted));
}

// Without its note, a killed game could cost the player what is paid, or let what this device counts be had
// again and again. What costs nothing comes all the same, and so does what can't be claimed later.
bool needsNote(const OrderNote& order, const Claim& claim) {
    const bool isPaid = !order.prices.empty() && !order.isEarned && !claim.isOwed;
    return isPaid || ProgressChange::IsOfDevice(order.marks);
}

// A failed call ends the run, and the wallet may have its share all the same. And until the server has the
// saves, another device may go on without them. Then the next start needs the notes.
void dropNote(const OrderNote& order, bool isGiven) {
    if (userData_transfer::isBlockedByServerResult) return;
    if (userData_transfer::isSaved()) return engine::Preferences::Delete(orderPreference());
    if (isGiven) return;
    Record noted = notedOrders();
    if (!noted.Erase(std::to_string(order.number))) return;
    engine::Preferences::Set(orderPreference(), JsonWriter::Write(noted));
}

// The wallet has its share by now, so the saves get theirs even if another call has failed meanwhile. What
// they know of a later order stays.
void saveShares(const OrderNote& order) {
    if (order.number == 0) return;
    if (!isInSave(progressState(), order.number)) setProgressState(order.number);
    userData_transfer::SaveAfterRefusal("process");
    if (!order.HasItemsShare()) return;
    if (!isInSave(itemsState(), order.number)) setItemsState(order.number);
    userData_transfer::SaveAfterRefusal("items");
}

// ---- Marks

void takeMarksBack(const OrderNote& order, const std::function<void()>& redraw = {}) {
    if (!order.marks.empty()) ProgressChange::TakeBack(order.marks);
    if (redraw) redraw();
    userData_transfer::SaveAfterRefusal("process");
    userData::Save_system();
}

// Nothing was taken yet, and the player hears why it isn't.
bool refuse(const OrderNote& order, const Claim& claim) {
    takeMarksBack(order, claim.takeBack);
    SaveTrouble::TellRefusal("ORDER REFUSED : ITS NOTE IS NOT WRITTEN");
    return false;
}

// Nothing is given or taken. With a note, a device that begins a new round too late would do it again at its
// next start, to a save that another one has written in that round.
bool isOfProgressAlone(const OrderNote& order, const Claim& claim) {
    return claim.rewards.empty() && claim.price.isNothing() && !order.HasRise() && !order.isEarned &&
           !ProgressChange::IsOfDevice(order.marks);
}

// Nothing can come between the marks, the note of them and their save. What lies in the wallet or in the
// progress alone needs no note: it is one write.
bool noteMarks(OrderNote& order, Claim& claim) {
    const SaveBatch batch;
    const ProgressChange progress;
    if (claim.mark && !claim.mark()) return false;
    Rewards::Unlock(claim.rewards);
    order.marks = progress.SinceThen();
    if (isOfProgressAlone(order, claim)) {
        userData::Save_process();
        return true;
    }
    const bool isKeptInSave = !order.marks.empty() || order.isEarned;
    const bool isNoted = (!isKeptInSave && !order.HasItemsShare()) || noteOrder(order, claim.price);
    if (!isNoted && needsNote(order, claim)) return refuse(order, claim);
    if (!isKeptInSave) return true;
    setProgressState(-order.number);
    userData::Save_process();
    return true;
}

// What the device counts is kept last: the next start takes it back only when the save has the marks.
bool begin(OrderNote& order, Claim& claim) {
    const bool isBegun = noteMarks(order, claim);
    if (!order.marks.empty()) userData::Save_system();
    const bool isCounted = !ProgressChange::IsOfDevice(order.marks) || engine::Preferences::Write();
    if (!isBegun || isCounted) return isBegun;
    dropNote(order, false);
    return refuse(order, claim);
}

// ---- Owned items that are given for something

// Tells support where an item has gone.
void logSpent(const OrderNote::Spent& spent) {
    std::string line = "SPENT :";
    for (const auto& [uniqueId, item] : spent.items)
        line.append(" ").append(spent.category).append(":").append(std::to_string(uniqueId));
    engine::Log::Info(line);
}

// Another device may have given the item away, too, and its id to a new one.
bool isStillOwned(const std::string& category, int uniqueId, const Item_record& item) {
    if (!userData::HasItem(category, uniqueId)) return false;
    const Item_record& owned = userData::Get_item_stats(category, uniqueId);
    return owned.Int("id") == item.Int("id") && owned.Int("grade_id") == item.Int("grade_id");
}

void takeSpent(const OrderNote::Spent& spent) {
    for (const auto& [uniqueId, item] : spent.items) {
        if (isStillOwned(spent.category, uniqueId, item)) userData_myItems::Remove(uniqueId, spent.category);
    }
    logSpent(spent);
}

// Only into a save that was written without them.
void returnSpent(const OrderNote& order) {
    if (!order.spent || itemsState() != -order.number) return;
    const auto& [category, items] = *order.spent;
    for (const auto& [uniqueId, item] : items) {
        if (!userData::HasItem(category, uniqueId)) userData_myItems::Add(category, uniqueId, item);
    }
    userData::Save_items();
}

// ---- Raised items

// Never lowers what has risen further on another device.
void raise(const Claim::Rise& rise) {
    if (rise.stat.empty() || !userData::HasItem(rise.category, rise.uniqueId)) return;
    Item_record& item = userData::Get_item_stats(rise.category, rise.uniqueId);
    item.Set(rise.stat, std::max(rise.value, item.Int(rise.stat)));
}

// ---- The rest of an order, at the next start

// A battle of the last run counts only now.
void tellBoard(const OrderNote& order) {
    if (!order.result.empty()) Rank::Post_own(order.map).Detach();
}

// Once more: the loaded save may be another device's, or they were taken back.
void makeMarks(const OrderNote& order) {
    if (order.marks.empty()) return;
    ProgressChange::Make(order.marks);
    userData::Save_system();
    tellBoard(order);
}

// The ids that items had may belong to others by now.
Reward_records newItemsOf(const OrderNote& order) {
    Reward_records items = order.items;
    for (Reward_record& reward : items) {
        Item_record item = reward.Nested("stats");
        item.Set("unique_id", UniqueIds::newItemId());
        reward.Set("stats", item);
    }
    return items;
}

// The wallet has been written: the saves get what they lack.
engine::Task<> finish(OrderNote order) {
    const bool isProgressOwed = !isInSave(progressState(), order.number);
    const bool isItemsOwed = order.HasItemsShare() && !isInSave(itemsState(), order.number);
    if (!isProgressOwed && !isItemsOwed) co_return;
    const std::function<void()> onGiven = [&] {
        const SaveBatch batch;
        if (isProgressOwed) makeMarks(order);
        if (isItemsOwed && order.spent) takeSpent(*order.spent);
        if (isItemsOwed) raise(order.rise);
        saveShares(order);
    };
    if (order.items.empty() || !isItemsOwed) co_return onGiven();
    const Reward_records items = newItemsOf(order);
    const Payment paidBefore;
    co_await Rewards::GetPurchased(items, order.source, paidBefore, onGiven);
}

Reward_records allOf(const OrderNote& order) {
    Reward_records rewards = newItemsOf(order);
    rewards.insert(rewards.end(), order.resources.begin(), order.resources.end());
    return rewards;
}

// The price was settled when the player earned it, and the stones may have gone meanwhile.
engine::Task<Payment> priceOf(OrderNote order) {
    Payment payment;
    if (order.source == "battle_result") payment.source = "battle";
    for (const auto& [resource, price] : order.prices) {
        const int owned = co_await Resource::getValue(resource);
        payment.prices.Set(resource, std::min(owned, price));
    }
    co_return payment;
}

// A battle that was won is won, and an advert that was watched is paid.
engine::Task<bool> giveEarned(OrderNote order) {
    Payment payment = co_await priceOf(order);
    payment.order = order.number;
    const Reward_records rewards = allOf(order);
    const std::function<void()> onGiven = [&] {
        const SaveBatch batch;
        makeMarks(order);
        saveShares(order);
    };
    const bool isGiven = co_await Rewards::GetPurchased(rewards, order.source, payment, onGiven);
    co_return isGiven;
}

// As if it had never begun.
void undo(const OrderNote& order) {
    if (progressState() == -order.number) takeMarksBack(order);
    returnSpent(order);
}

// Each place takes the number together with its share, and the wallet comes first.
bool isMade(const OrderNote& order) {
    return order.number == firebase_store::LastOrder() || isInSave(progressState(), order.number) ||
           isInSave(itemsState(), order.number);
}

// False when it was never made. That can only be the newest one: the others were done with before it began.
engine::Task<bool> settle(OrderNote order, bool isNewest) {
    const int last = firebase_store::LastOrder();
    // A later order may have found no room for its note: then this one is long done with.
    if (isNewest && order.number != last && order.former != last) co_return false;
    if (!order.result.empty()) Dialog_result::Recall(order.map, order.result);
    if (!isNewest || isMade(order)) {
        co_await finish(order);
        co_return true;
    }
    // Another device has given it since, and its save has the marks.
    if (firebase_store::HasReceipt(order.receipt)) co_return false;
    if (order.isEarned) {
        const bool isGiven = co_await giveEarned(order);
        co_return isGiven;
    }
    undo(order);
    co_return false;
}

// ---- What came too late for the run that earned it

// The wallet takes the receipt together with the goods, so that a game that ends in between gives none twice.
engine::Task<bool> giveLate(OrderNote order, std::string receipt) {
    if (!order.result.empty()) Dialog_result::Recall(order.map, order.result);
    Claim claim{order.source, allOf(order)};
    claim.price = co_await priceOf(order);
    claim.price.receipt = receipt;
    claim.mark = [marks = order.marks] {
        ProgressChange::Make(marks);
        return true;
    };
    const bool isGiven = co_await Orders::Give(claim);
    if (isGiven) tellBoard(order);
    const ServerResult known = co_await firebase_store::FindReceipt(receipt);
    co_return known == ServerResult::Success;
}

engine::Task<> giveAllLate() {
    const std::string preference = latePreference(firebase::uid());
    Record late = readNotes(preference);
    while (!late.empty() && !userData_transfer::isBlockedByServerResult) {
        const std::string receipt = late.begin()->first;
        const OrderNote order = OrderNote::Read(late.Nested(receipt));
        const bool isGiven = co_await giveLate(order, receipt);
        if (!isGiven) co_return;  // the next start tries again
        late.Erase(receipt);
        engine::Preferences::Set(preference, JsonWriter::Write(late));
    }
}

}  // namespace

engine::Task<bool> Orders::Give(Claim claim) {
    OrderNote order = OrderNote::Of(claim);
    const bool isBegun = begin(order, claim);
    if (!isBegun) co_return false;
    if (claim.isToldFirst) {
        const BusyOverlay overlay;
        co_await Rewards::UploadForce_gameData();
    }
    const std::function<void()> onGiven = [&order] {
        raise(order.rise);
        saveShares(order);
    };
    const bool isShown = !claim.isQuiet && !claim.rewards.empty();
    auto giving = isShown ? Rewards::GetPurchased(claim.rewards, claim.source, claim.price, onGiven)
                          : Rewards::GetQuietly(claim.rewards, claim.source, claim.price, onGiven);
    const bool isGiven = co_await giving;
    if (!isGiven) takeMarksBack(order, claim.takeBack);
    dropNote(order, isGiven);
    co_return isGiven;
}

engine::Task<bool> Orders::Swap(std::string category, userData::Items items, Reward_records rewards,
                                std::string source) {
    Claim trade{source, rewards};
    OrderNote order = OrderNote::Of(trade);
    order.spent = OrderNote::Spent{category, items};
    if (!noteOrder(order, trade.price)) co_return refuse(order, trade);
    setItemsState(-order.number);
    const std::function<void()> onGiven = [&order] { saveShares(order); };
    const bool isGiven = co_await Rewards::GetPurchased(rewards, source, trade.price, onGiven);
    if (isGiven) logSpent(*order.spent);
    dropNote(order, isGiven);
    co_return isGiven;
}

engine::Task<> Orders::Resume() {
    const auto turn = co_await turns.Take();
    if (userData_transfer::isBlockedByServerResult) co_return;
    const Record noted = notedOrders();
    OrderNote order;
    bool isGiven = false;
    for (size_t i = 0; i < noted.size(); ++i) {
        order = OrderNote::Read(noted.Nested(noted.begin()[i].first));
        isGiven = co_await settle(order, i + 1 == noted.size());
    }
    if (!noted.empty()) dropNote(order, isGiven);
    co_await giveAllLate();
}

void Orders::NoteLate(Claim claim) {
    const ProgressChange progress;
    if (claim.mark && !claim.mark()) return;
    OrderNote order = OrderNote::Of(claim);
    order.marks = progress.SinceThen();
    const std::string preference = latePreference(userData_transfer::Owner());
    Record late = readNotes(preference);
    late.Set(engine::SecureRandom::Letters(24), order.Write());
    engine::Preferences::Set(preference, JsonWriter::Write(late));
}

}  // namespace orvanthal
