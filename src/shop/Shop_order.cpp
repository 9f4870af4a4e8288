/*
 * Sees to it that paid goods reach the save even if the game ends before the wallet's answer. Run
 * and Raise first note the order on the device and put its number into the payment; once the goods
 * are given, the save gets the same number under givenOrder and the note is deleted. Resume
 * compares the note with the wallet's last order and with givenOrder, to give what is owed or take
 * marks back. Place, Give and Swap only fill the record that Run stores. There is one note for
 * each player, so a new order replaces an older one.
 */
#include "shop/Shop_order.h"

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
#include "progress/rewards/Rewards.h"
#include "shop/Lobby_shop_itemBox.h"

namespace orvanthal {
namespace {

// The stat that is saved together with an order's items.
constexpr const char* givenOrder = "given_order";

// An order waits for its player, whoever else signs in on this device.
std::string orderPreference() { return "order_" + firebase::uid(); }

// Above 0, and not the one that another device has chosen.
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

// A device without room keeps nobody from buying: only a lost answer needs the note.
void noteOrder(Record& order, Payment& payment) {
    // The same number goes into the payment and the note; that match is how Resume knows that the
    // wallet took this very order.
    payment.order = newOrderNumber();
    order.Set("number", payment.order);
    // The last order given so far. If the wallet still stands at it on the next start, this order
    // was never written.
    order.Set("before", userData::GetValue(givenOrder));
    engine::Errors::Guard([] { return "the note of an order"; },
                          [&] { engine::Preferences::Set(orderPreference(), JsonWriter::Write(order)); });
}

void raise(const std::string& kind, int id, const std::string& stat, int value) {
    if (kind == "research") {
        userData::data_enhance.Set(stat, value);
    } else if (kind == "slot") {
        userData::SetLevelId_lifetowerSlot(id, value);
        // The levels are set outright, but this count grows by one with each call. A rise must
        // therefore not be given twice, which the number in givenOrder prevents.
        userData::Set_count_magicstone_slot_levelup(stat,
                                                    userData::Get_count_magicstone_slot_levelup(stat) + 1);
    } else if (userData::HasItem(kind, id)) {
        // An item that is no longer owned is passed over, and giveRise still marks the order as
        // given.
        userData::Get_item_stats(kind, id).Set(stat, value);
        userData_transfer::SaveAfterRefusal("items");
    }
}

// The wallet has its price by now, so it is saved even if another call has failed meanwhile; the mark goes
// last.
void giveRise(const Record& order) {
    const SaveBatch batch;
    raise(order.Text("kind"), order.Int("id"), order.Text("stat"), order.Int("value"));
    userData::SetValue(givenOrder, order.Int("number"));
    userData_transfer::SaveAfterRefusal("process");
}

// The game ended before the wallet was written, with the reward noted as taken already.
void takeMarksBack(const Record& order) {
    ProgressChange::TakeBack(order.Text("marks"));
    userData::Save_process();
}

// Tells support where an item has gone.
void logSpent(const Record& order) {
    // Ids 12 and 15 of a category "x" give "SPENT : x:12 x:15".
    std::string line = "SPENT :";
    for (const std::string& uniqueId : order.List("spent"))
        line.append(" ").append(order.Text("category")).append(":").append(uniqueId);
    engine::Log::Info(line);
}

// What the save has to learn besides the items.
void noteGiven(const Record& order) {
    userData::SetValue(givenOrder, order.Int("number"));
    if (order.Has("marks")) ProgressChange::Make(order.Text("marks"));
    for (const std::string& uniqueId : order.List("spent")) {
        userData_myItems::Remove(std::stoi(uniqueId), order.Text("category"));
    }
    if (order.Has("spent")) {
        userData_transfer::SaveAfterRefusal("items");
        logSpent(order);
    }
    // Orders from Give and Swap have no cell, hence the -1.
    if (Lobby_shop_itemBox::IsBox(order.Int("cell", -1)))
        Lobby_shop_itemBox::NoteBought(order.Int("cell"), order.Int("count"));
    userData_transfer::SaveAfterRefusal("process");
}

engine::Task<> finish(Record order) {
    const Reward_records items = itemsOfOrder(order);
    // Left empty, because the wallet took the price together with the order's number; paying again
    // would charge twice.
    const Payment paidBefore;
    const std::function<void()> note = [&] {
        const SaveBatch batch;
        noteGiven(order);
    };
    // With no items to hand out, the save only has to learn of the order.
    if (items.empty()) co_return note();
    co_await Rewards::GetPurchased(items, order.Text("source"), paidBefore, note);
}

}  // namespace

engine::Task<bool> Shop_order::Place(int shopId, int count, Reward_records rewards, std::string source,
                                     Payment payment, std::function<void()> onGiven) {
    Record order;
    // onGiven is lost when the game ends, so what Resume needs for a shop box, its cell and count,
    // has to stand in the record.
    order.Set("cell", shopId);
    order.Set("count", count);
    return Run(order, std::move(rewards), std::move(source), std::move(payment), std::move(onGiven));
}

engine::Task<bool> Shop_order::Give(std::string marks, Reward_records rewards, std::string source,
                                    Payment payment) {
    Record order;
    // Left out when empty, because Run and Resume go by whether the record has marks at all.
    if (!marks.empty()) order.Set("marks", marks);
    return Run(order, std::move(rewards), std::move(source), std::move(payment), nullptr);
}

engine::Task<bool> Shop_order::Swap(std::string category, std::vector<int> uniqueIds, Reward_records rewards,
                                    std::string source) {
    Record::Texts spent;
    for (const int uniqueId : uniqueIds) spent.push_back(std::to_string(uniqueId));
    Record order;
    order.Set("category", category);
    order.Set("spent", spent);
    const Payment nothing;
    // Saves the items but removes none; only noteGiven takes the spent ones out, when Resume
    // finishes the order.
    const std::function<void()> saveLoss = [] { userData_transfer::SaveAfterRefusal("items"); };
    const bool isGiven = co_await Run(order, rewards, source, nothing, saveLoss);
    if (isGiven) logSpent(order);
    co_return isGiven;
}

engine::Task<bool> Shop_order::Run(Record order, Reward_records rewards, std::string source, Payment payment,
                                   std::function<void()> onGiven) {
    Record items;
    for (const Reward_record& reward : rewards) {
        // Keys count up from "0" over the items alone. Of item, resource, item, the note gets "0"
        // and "1"; the resource is the wallet's own business and must not be given again by
        // Resume.
        if (!IsResourceReward(reward)) items.Set(std::to_string(items.size()), reward);
    }
    // Without a wallet write there is no place for the order's number, so a note could never be
    // checked. In the example above 2 < 3, so the wallet is written even if nothing is paid.
    const bool isWalletWritten = !payment.isNothing() || items.size() < rewards.size();
    // If the save has nothing to learn, the single wallet write settles it all and no note is
    // needed.
    const bool isWalletAll = items.empty() && !order.Has("marks") && !order.Has("spent");
    // Once saving is blocked nothing is sold, and the note of the order that met the refusal must stay.
    if (!isWalletWritten || isWalletAll || userData_transfer::isBlockedByServerResult)
        co_return co_await Rewards::GetPurchased(rewards, source, payment, onGiven);

    order.Set("source", source);
    order.Set("items", items);
    // Has to come before GetPurchased: it sets payment.order, and the note must be there before
    // the wallet can be charged.
    noteOrder(order, payment);
    const std::function<void()> noteGiven = [&] {
        userData::SetValue(givenOrder, payment.order);
        if (onGiven) onGiven();
    };
    const bool isGiven = co_await Rewards::GetPurchased(rewards, source, payment, noteGiven);
    if (isGiven)
        engine::Preferences::Delete(orderPreference());  // a write may have arrived although it failed
    co_return isGiven;
}

// The value is the new level itself, not a step to add. On false the note stays, so that Resume
// can still give the rise if the wallet was written after all.
engine::Task<bool> Shop_order::Raise(std::string kind, int id, std::string stat, int value, Payment payment,
                                     std::string source) {
    if (userData_transfer::isBlockedByServerResult) co_return false;
    Record order;
    order.Set("kind", kind);
    order.Set("id", id);
    order.Set("stat", stat);
    order.Set("value", value);
    noteOrder(order, payment);
    // The wallet gains nothing here; the call only takes the price and the order's number.
    const Resource::Amounts nothing;
    const bool isPaid = co_await Resource::IncreaseAll(nothing, source, payment);
    if (!isPaid) co_return false;
    giveRise(order);
    // Only after giveRise: with the note gone first, an end of the game in between would lose a
    // paid rise.
    engine::Preferences::Delete(orderPreference());
    co_return true;
}

engine::Task<> Shop_order::Resume() {
    // Kept for the whole call, so the note that was read is the one deleted, even if the player
    // changes while finish waits.
    const std::string preference = orderPreference();
    // While saving is blocked the note stays for a later start.
    if (!engine::Preferences::Has(preference) || userData_transfer::isBlockedByServerResult) co_return;
    const Record order = JsonReader::Read<Record>(engine::Preferences::GetText(preference));
    const int number = order.Int("number");
    const int last = firebase_store::LastOrder();
    // Say the note has number 9 and before 7. Wallet 9 and save 7 means paid but not given; 9 and
    // 9 means that all is done; 7 and 7 means that the wallet never took it, which is isUnmade
    // below.
    const bool isOwed = number == last && number != userData::GetValue(givenOrder);
    if (isOwed && order.Has("stat")) giveRise(order);
    if (isOwed && order.Has("items")) co_await finish(order);
    // Had another device written since, this would be a guess.
    const bool isUnmade = last == order.Int("before") && last == userData::GetValue(givenOrder);
    if (isUnmade && order.Has("marks")) takeMarksBack(order);
    // Goes in each of these cases, after anything owed has been handled.
    engine::Preferences::Delete(preference);
}

}  // namespace orvanthal
