#include "shop/Shop_order.h"

#include <algorithm>
#include <cstdlib>
#include <string>

#include "app/tool/tool.h"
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
#include "progress/rewards/Rewards.h"

namespace orvanthal {
namespace {

// An order waits for its player and its server, whoever else plays on this device.
std::string orderPreference() { return CloudCall::Collection("order") + "_" + firebase::uid(); }

// The numbers of earlier versions were drawn at random, up to this one.
constexpr int lastRandomNumber = 0x10000000;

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
    const int last = std::max(
        {lastRandomNumber, firebase_store::LastOrder(), std::abs(progressState()), std::abs(itemsState())});
    return last + 1 + std::stoi(engine::SecureRandom::HexDigits(2), nullptr, 16);
}

// A save that has its share of a later order has that of this one, too.
bool isInSave(int state, int number) {
    return state == number || std::abs(state) > std::max(number, lastRandomNumber);
}

bool hasItemsShare(const Record& order) {
    return !order.Nested("items").empty() || order.Has("spent") || order.Has("stat");
}

// ---- The note

Record listOf(const Reward_records& rewards, bool areResources) {
    Record list;
    for (const Reward_record& reward : rewards) {
        if (IsResourceReward(reward) == areResources) list.Set(std::to_string(list.size()), reward);
    }
    return list;
}

Record orderOf(const Claim& claim) {
    Record order, prices;
    for (const auto& [key, price] : claim.price.prices) prices.Set(key, price);
    order.Set("source", claim.source);
    order.Set("items", listOf(claim.rewards, false));
    order.Set("resources", listOf(claim.rewards, true));
    order.Set("prices", prices);
    order.Set("earned", claim.isEarned);
    if (!claim.map.empty()) order.Set("map", claim.map);
    if (!claim.result.empty()) order.Set("result", claim.result);
    if (claim.rise.stat.empty()) return order;
    order.Set("kind", claim.rise.category);
    order.Set("id", claim.rise.uniqueId);
    order.Set("stat", claim.rise.stat);
    order.Set("value", claim.rise.value);
    return order;
}

// The ids that items had may belong to others by now.
Reward_records rewardsIn(const Record& list) {
    Reward_records rewards;
    for (const auto& entry : list) {
        Reward_record reward = list.Nested(entry.first);
        if (!IsResourceReward(reward)) {
            Record item = reward.Nested("stats");
            item.Set("unique_id", UniqueIds::newItemId());
            reward.Set("stats", item);
        }
        rewards.push_back(reward);
    }
    return rewards;
}

// By their numbers, in the order in which they were made. Earlier versions noted the last one only.
Record notedOrders() {
    const std::string preference = orderPreference();
    if (!engine::Preferences::Has(preference)) return {};
    Record noted = JsonReader::Read<Record>(engine::Preferences::GetText(preference));
    if (!noted.Has("number")) return noted;
    Record list;
    list.Set(noted.Text("number"), noted);
    return list;
}

// False when the device has no room for it.
bool noteOrder(Record& order, Payment& payment) {
    payment.order = newOrderNumber();
    order.Set("number", payment.order);
    order.Set("former", firebase_store::LastOrder());
    Record noted = userData_transfer::isSaved() ? Record{} : notedOrders();
    noted.Set(std::to_string(payment.order), order);
    return engine::Preferences::TrySet(orderPreference(), JsonWriter::Write(noted));
}

// Without its note, a killed game could cost the player what is paid, or let what this device counts be had
// again and again. What costs nothing comes all the same, and so does what can't be claimed later.
bool needsNote(const Claim& claim, const std::string& marks) {
    const bool isPaid = !claim.price.prices.empty() && !claim.isEarned && !claim.isOwed;
    return isPaid || ProgressChange::IsOfDevice(marks);
}

// A failed call ends the run, and the wallet may have its share all the same. And until the server has the
// saves, another device may go on without them. Then the next start needs the notes.
void dropNote(const Record& order, bool isGiven) {
    if (userData_transfer::isBlockedByServerResult) return;
    if (userData_transfer::isSaved()) return engine::Preferences::Delete(orderPreference());
    if (isGiven) return;
    Record noted = notedOrders();
    if (!noted.Erase(order.Text("number"))) return;
    engine::Preferences::Set(orderPreference(), JsonWriter::Write(noted));
}

// The wallet has its share by now, so the saves get theirs even if another call has failed meanwhile. What
// they know of a later order stays.
void saveShares(const Record& order) {
    const int number = order.Int("number");
    if (number == 0) return;
    if (!isInSave(progressState(), number)) setProgressState(number);
    userData_transfer::SaveAfterRefusal("process");
    if (!hasItemsShare(order)) return;
    if (!isInSave(itemsState(), number)) setItemsState(number);
    userData_transfer::SaveAfterRefusal("items");
}

// ---- Marks

void takeMarksBack(const Record& order, const std::function<void()>& redraw = {}) {
    if (order.Has("marks")) ProgressChange::TakeBack(order.Text("marks"));
    if (redraw) redraw();
    userData_transfer::SaveAfterRefusal("process");
    userData::Save_system();
}

// Nothing was taken yet, and the player hears why it isn't.
bool refuse(const Record& order, const Claim& claim) {
    takeMarksBack(order, claim.takeBack);
    SaveTrouble::TellRefusal("ORDER REFUSED : ITS NOTE IS NOT WRITTEN");
    return false;
}

// Nothing can come between the marks, the note of them and their save. What lies in the wallet alone needs no
// note: it is one write.
bool noteMarks(Record& order, Claim& claim) {
    const SaveBatch batch;
    const ProgressChange progress;
    if (claim.mark && !claim.mark()) return false;
    Rewards::Unlock(claim.rewards);
    const std::string marks = progress.SinceThen();
    if (!marks.empty()) order.Set("marks", marks);
    const bool isKeptInSave = !marks.empty() || claim.isEarned;
    const bool isNoted = (!isKeptInSave && !hasItemsShare(order)) || noteOrder(order, claim.price);
    if (!isNoted && needsNote(claim, marks)) return refuse(order, claim);
    if (!isKeptInSave) return true;
    setProgressState(-claim.price.order);
    userData::Save_process();
    return true;
}

// What the device counts is kept last: the next start takes it back only when the save has the marks.
bool begin(Record& order, Claim& claim) {
    const bool isBegun = noteMarks(order, claim);
    if (order.Has("marks")) userData::Save_system();
    const bool isCounted = !ProgressChange::IsOfDevice(order.Text("marks")) || engine::Preferences::Write();
    if (!isBegun || isCounted) return isBegun;
    dropNote(order, false);
    return refuse(order, claim);
}

// ---- Owned items that are given for something

// Tells support where an item has gone.
void logSpent(const Record& order) {
    std::string line = "SPENT :";
    for (const auto& entry : order.Nested("spent"))
        line.append(" ").append(order.Text("category")).append(":").append(entry.first);
    engine::Log::Info(line);
}

// Another device may have given the item away, too, and its id to a new one.
bool isStillOwned(const std::string& category, int uniqueId, const Record& item) {
    if (!userData::HasItem(category, uniqueId)) return false;
    const Record& owned = userData::Get_item_stats(category, uniqueId);
    return owned.Int("id") == item.Int("id") && owned.Int("grade_id") == item.Int("grade_id");
}

void takeSpent(const Record& order) {
    const std::string category = order.Text("category");
    const Record& spent = order.Nested("spent");
    for (const auto& entry : spent) {
        const int uniqueId = std::stoi(entry.first);
        if (isStillOwned(category, uniqueId, spent.Nested(entry.first)))
            userData_myItems::Remove(uniqueId, category);
    }
    if (!spent.empty()) logSpent(order);
}

// Only into a save that was written without them.
void returnSpent(const Record& order) {
    if (!order.Has("spent") || itemsState() != -order.Int("number")) return;
    const std::string category = order.Text("category");
    const Record& spent = order.Nested("spent");
    for (const auto& entry : spent) {
        const int uniqueId = std::stoi(entry.first);
        if (!userData::HasItem(category, uniqueId))
            userData_myItems::Add(category, uniqueId, spent.Nested(entry.first));
    }
    userData::Save_items();
}

// ---- Raised items

// Never lowers what has risen further on another device.
void raise(const Record& order) {
    const std::string category = order.Text("kind");
    const int uniqueId = order.Int("id");
    if (!order.Has("stat") || !userData::HasItem(category, uniqueId)) return;
    Record& item = userData::Get_item_stats(category, uniqueId);
    const std::string stat = order.Text("stat");
    item.Set(stat, std::max(order.Int("value"), item.Int(stat)));
}

// ---- The rest of an order, at the next start

// Once more: the loaded save may be another device's, or they were taken back.
void makeMarks(const Record& order) {
    if (!order.Has("marks")) return;
    const bool isOnAnotherSave = progressState() != -order.Int("number");
    ProgressChange::Make(order.Text("marks"), isOnAnotherSave);
    userData::Save_system();
}

// The wallet has been written: the saves get what they lack.
engine::Task<> finish(Record order) {
    const int number = order.Int("number");
    const bool isProgressOwed = !isInSave(progressState(), number);
    const bool isItemsOwed = hasItemsShare(order) && !isInSave(itemsState(), number);
    if (!isProgressOwed && !isItemsOwed) co_return;
    const std::function<void()> onGiven = [&] {
        const SaveBatch batch;
        if (isProgressOwed) makeMarks(order);
        if (isItemsOwed) takeSpent(order);
        if (isItemsOwed) raise(order);
        saveShares(order);
    };
    const Reward_records items = rewardsIn(order.Nested("items"));
    if (items.empty() || !isItemsOwed) co_return onGiven();
    const Payment paidBefore;
    co_await Rewards::GetPurchased(items, order.Text("source"), paidBefore, onGiven);
}

// A battle that was won is won. Its price was settled then, and the stones may have gone meanwhile.
engine::Task<bool> giveEarned(Record order) {
    Payment payment;
    payment.source = "battle";
    payment.order = order.Int("number");
    const Record& prices = order.Nested("prices");
    for (const auto& entry : prices) {
        const int owned = co_await Resource::getValue(entry.first);
        payment.prices.Set(entry.first, std::min(owned, prices.Int(entry.first)));
    }
    Reward_records rewards = rewardsIn(order.Nested("items"));
    for (const Reward_record& reward : rewardsIn(order.Nested("resources"))) rewards.push_back(reward);
    const std::function<void()> onGiven = [&] {
        const SaveBatch batch;
        makeMarks(order);
        saveShares(order);
    };
    const bool isGiven = co_await Rewards::GetPurchased(rewards, order.Text("source"), payment, onGiven);
    co_return isGiven;
}

// False when it was never made. That can only be the newest one: the others were done with before it began.
engine::Task<bool> settle(Record order, bool isNewest) {
    const int number = order.Int("number");
    const int last = firebase_store::LastOrder();
    // A later order may have found no room for its note: then this one is long done with.
    if (isNewest && number != last && order.Int("former", last) != last) co_return false;
    if (order.Has("result")) Dialog_result::Recall(order.Text("map"), order.Text("result"));
    const bool isMade =
        !isNewest || number == last || isInSave(progressState(), number) || isInSave(itemsState(), number);
    if (isMade) {
        co_await finish(order);
    } else if (order.Bool("earned")) {
        const bool isGiven = co_await giveEarned(order);
        co_return isGiven;
    } else {
        if (progressState() == -number) takeMarksBack(order);
        returnSpent(order);
    }
    co_return isMade;
}

}  // namespace

engine::Task<bool> Shop_order::Give(Claim claim) {
    Record order = orderOf(claim);
    const bool isBegun = begin(order, claim);
    if (!isBegun) co_return false;
    if (claim.isToldFirst) {
        const BusyOverlay overlay;
        co_await Rewards::UploadForce_gameData();
    }
    const std::function<void()> onGiven = [&order] {
        raise(order);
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

engine::Task<bool> Shop_order::Swap(std::string category, Record items, Reward_records rewards,
                                    std::string source) {
    Claim trade{source, rewards};
    Record order = orderOf(trade);
    order.Set("category", category);
    order.Set("spent", items);
    if (!noteOrder(order, trade.price)) co_return refuse(order, trade);
    setItemsState(-trade.price.order);
    const std::function<void()> onGiven = [&order] { saveShares(order); };
    const bool isGiven = co_await Rewards::GetPurchased(rewards, source, trade.price, onGiven);
    if (isGiven) logSpent(order);
    dropNote(order, isGiven);
    co_return isGiven;
}

engine::Task<> Shop_order::Resume() {
    const auto turn = co_await turns.Take();
    if (userData_transfer::isBlockedByServerResult) co_return;
    const Record noted = notedOrders();
    Record order;
    bool isMade = false;
    for (size_t i = 0; i < noted.size(); ++i) {
        order = noted.Nested(noted.begin()[i].first);
        isMade = co_await settle(order, i + 1 == noted.size());
        // The boards hear of a battle only after its reward.
        if (order.Text("source") == "battle_result") Rank::Post_own().Detach();
    }
    if (!noted.empty()) dropNote(order, isMade);
}

}  // namespace orvanthal
