#include "shop/Shop_order.h"

#include <algorithm>
#include <string>

#include "app/tool/tool.h"
#include "backend/documents/firebase_store.h"
#include "backend/firebase.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/preferences/Preferences.h"
#include "platform/random/SecureRandom.h"
#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/persistence/ProgressChange.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/UniqueIds.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/store/userData_myItems.h"
#include "player/wallet/Resource.h"
#include "progress/rank/Rank.h"
#include "progress/rewards/Rewards.h"
#include "shop/Lobby_shop_itemBox.h"

namespace orvanthal {
namespace {

// An order waits for its player, whoever else signs in on this device.
std::string orderPreference() { return "order_" + firebase::uid(); }

// Above 0, and hardly ever the one before.
int newOrderNumber() { return 1 + std::stoi(engine::SecureRandom::HexDigits(7), nullptr, 16); }

// The ids that they had may belong to other items by now.
Reward_records itemsOfOrder(const Record& order) {
    Reward_records rewards;
    for (const auto& entry : order.Nested("items")) {
        Reward_record reward = order.Nested("items").Nested(entry.first);
        Record item = reward.Nested("stats");
        item.Set("unique_id", UniqueIds::newItemId());
        reward.Set("stats", item);
        rewards.push_back(reward);
    }
    return rewards;
}

// What a save knows of this device's last order: its number, once it is given; the same below 0 while only
// its marks are set.
void saveState(int state) { userData::SetValue(firebase_store::OrderKey(), state); }
int savedState() { return userData::GetValue(firebase_store::OrderKey()); }

// A device without room keeps nobody from buying: only a lost answer needs the note.
void noteOrder(Record& order, Payment& payment) {
    payment.order = newOrderNumber();
    order.Set("number", payment.order);
    engine::Errors::Guard([] { return "the note of an order"; },
                          [&] { engine::Preferences::Set(orderPreference(), JsonWriter::Write(order)); });
}

// Only an answer that never came needs the note at the next start, and it ends the run.
void dropNote(bool isAnswered) {
    if (isAnswered || !userData_transfer::isBlockedByServerResult)
        engine::Preferences::Delete(orderPreference());
}

// Never lowers what has risen further on another device.
void raise(const std::string& kind, int id, const std::string& stat, int value) {
    if (kind == "research") {
        userData::data_enhance.Set(stat, std::max(value, userData::Get_enhance_level(stat)));
    } else if (kind == "slot") {
        userData::SetLevelId_lifetowerSlot(id, std::max(value, userData::GetLevelId_lifetowerSlot(id)));
        userData::Set_count_magicstone_slot_levelup(stat,
                                                    userData::Get_count_magicstone_slot_levelup(stat) + 1);
    } else if (userData::HasItem(kind, id)) {
        Record& item = userData::Get_item_stats(kind, id);
        item.Set(stat, std::max(value, item.Int(stat)));
        userData_transfer::SaveAfterRefusal("items");
    }
}

// The wallet has its price by now, so it is saved even if another call has failed meanwhile; the mark goes
// last.
void giveRise(const Record& order) {
    const SaveBatch batch;
    raise(order.Text("kind"), order.Int("id"), order.Text("stat"), order.Int("value"));
    saveState(order.Int("number"));
    userData_transfer::SaveAfterRefusal("process");
}

// The game ended before the wallet was written, with the reward noted as taken already.
void takeMarksBack(const Record& order) {
    ProgressChange::TakeBack(order.Text("marks"));
    userData::Save_process();
    userData::Save_system();
}

// Tells support where an item has gone.
void logSpent(const Record& order) {
    std::string line = "SPENT :";
    for (const auto& entry : order.Nested("spent"))
        line.append(" ").append(order.Text("category")).append(":").append(entry.first);
    engine::Log::Info(line);
}

// Another device may have given the item away, too, and its id to a new one.
void takeSpent(const std::string& category, int uniqueId, const Record& item) {
    if (!userData::HasItem(category, uniqueId)) return;
    const Record& owned = userData::Get_item_stats(category, uniqueId);
    const bool isSame = owned.Int("id") == item.Int("id") && owned.Int("grade_id") == item.Int("grade_id");
    if (isSame) userData_myItems::Remove(uniqueId, category);
}

// What the save has to learn besides the items.
void noteGiven(const Record& order) {
    const bool isOnAnotherSave = savedState() != -order.Int("number");
    saveState(order.Int("number"));
    if (order.Has("marks")) {
        ProgressChange::Make(order.Text("marks"), isOnAnotherSave);
        userData::Save_system();
    }
    const Record& spent = order.Nested("spent");
    for (const auto& entry : spent) {
        takeSpent(order.Text("category"), std::stoi(entry.first), spent.Nested(entry.first));
    }
    if (order.Has("spent")) {
        userData_transfer::SaveAfterRefusal("items");
        logSpent(order);
    }
    if (Lobby_shop_itemBox::IsBox(order.Int("cell", -1)))
        Lobby_shop_itemBox::NoteBought(order.Int("cell"), order.Int("count"));
    userData_transfer::SaveAfterRefusal("process");
}

engine::Task<> finish(Record order) {
    const Reward_records items = itemsOfOrder(order);
    const Payment paidBefore;
    const std::function<void()> note = [&] {
        const SaveBatch batch;
        noteGiven(order);
    };
    if (items.empty()) co_return note();
    co_await Rewards::GetPurchased(items, order.Text("source"), paidBefore, note);
}

}  // namespace

engine::Task<bool> Shop_order::Place(int shopId, int count, Reward_records rewards, std::string source,
                                     Payment payment, std::function<void()> onGiven) {
    Record order;
    order.Set("cell", shopId);
    order.Set("count", count);
    const auto turn = co_await turns.Take();
    co_return co_await Run(order, rewards, source, payment, onGiven);
}

engine::Task<bool> Shop_order::Give(std::string marks, Reward_records rewards, std::string source,
                                    Payment payment) {
    Record order;
    if (!marks.empty()) order.Set("marks", marks);
    return Run(order, std::move(rewards), std::move(source), std::move(payment), nullptr);
}

engine::Task<bool> Shop_order::Swap(std::string category, Record items, Reward_records rewards,
                                    std::string source) {
    Record order;
    order.Set("category", category);
    order.Set("spent", items);
    const Payment nothing;
    const std::function<void()> saveLoss = [] { userData_transfer::SaveAfterRefusal("items"); };
    const bool isGiven = co_await Run(order, rewards, source, nothing, saveLoss);
    if (isGiven) logSpent(order);
    co_return isGiven;
}

engine::Task<bool> Shop_order::Run(Record order, Reward_records rewards, std::string source, Payment payment,
                                   std::function<void()> onGiven) {
    Record items;
    for (const Reward_record& reward : rewards) {
        if (!IsResourceReward(reward)) items.Set(std::to_string(items.size()), reward);
    }
    const bool isWalletWritten = !payment.isNothing() || items.size() < rewards.size();
    const bool isWalletAll = items.empty() && !order.Has("marks") && !order.Has("spent");
    // Once saving is blocked nothing is sold, and the note of the order that met the refusal must stay.
    if (!isWalletWritten || isWalletAll || userData_transfer::isBlockedByServerResult) {
        if (order.Has("marks")) userData::Save_process();
        co_return co_await Rewards::GetPurchased(rewards, source, payment, onGiven);
    }

    order.Set("source", source);
    order.Set("items", items);
    noteOrder(order, payment);
    if (order.Has("marks")) saveState(-payment.order);  // saves the marks, too
    const std::function<void()> noteGiven = [&] {
        saveState(payment.order);
        if (onGiven) onGiven();
    };
    const bool isGiven = co_await Rewards::GetPurchased(rewards, source, payment, noteGiven);
    dropNote(isGiven);
    co_return isGiven;
}

engine::Task<bool> Shop_order::Raise(std::string kind, int id, std::string stat, int value, Payment payment,
                                     std::string source) {
    const auto turn = co_await turns.Take();
    if (userData_transfer::isBlockedByServerResult) co_return false;
    Record order;
    order.Set("kind", kind);
    order.Set("id", id);
    order.Set("stat", stat);
    order.Set("value", value);
    noteOrder(order, payment);
    const Resource::Amounts nothing;
    const bool isPaid = co_await Resource::IncreaseAll(nothing, source, payment);
    if (isPaid) giveRise(order);
    dropNote(isPaid);
    co_return isPaid;
}

engine::Task<> Shop_order::Resume() {
    const auto turn = co_await turns.Take();
    const std::string preference = orderPreference();
    if (!engine::Preferences::Has(preference) || userData_transfer::isBlockedByServerResult) co_return;
    const Record order = JsonReader::Read<Record>(engine::Preferences::GetText(preference));
    const int number = order.Int("number");
    const bool isPaid = number == firebase_store::LastOrder();
    const bool isOwed = isPaid && savedState() != number;
    if (isOwed && order.Has("stat")) giveRise(order);
    if (isOwed && order.Has("items")) co_await finish(order);
    if (!isPaid && savedState() == -number) takeMarksBack(order);
    engine::Preferences::Delete(preference);
    // The boards hear of a battle only after its reward.
    if (order.Text("source") == "battle_result") Rank::Post_own().Detach();
}

}  // namespace orvanthal
