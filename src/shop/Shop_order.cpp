#include "shop/Shop_order.h"

#include <string>

#include "app/tool/tool.h"
#include "backend/documents/firebase_store.h"
#include "backend/firebase.h"
#include "platform/base/Errors.h"
#include "platform/preferences/Preferences.h"
#include "platform/random/SecureRandom.h"
#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/persistence/UniqueIds.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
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

}  // namespace

engine::Task<bool> Shop_order::Place(int shopId, int count, Reward_records rewards, std::string source,
                                     Payment payment, std::function<void()> onGiven) {
    Record items;
    for (const Reward_record& reward : rewards) {
        if (!IsResourceReward(reward)) items.Set(std::to_string(items.size()), reward);
    }
    // Once saving is blocked nothing is sold, and the note of the order that met the refusal must stay.
    if (items.empty() || payment.isNothing() || userData_transfer::isBlockedByServerResult)
        co_return co_await Rewards::GetPurchased(rewards, source, payment, onGiven);

    payment.order = newOrderNumber();
    Record order;
    order.Set("number", payment.order);
    order.Set("cell", shopId);
    order.Set("count", count);
    order.Set("source", source);
    order.Set("items", items);
    const std::string preference = orderPreference();
    // A device without room keeps nobody from buying: only a lost answer needs the note.
    engine::Errors::Guard([] { return "the note of an order"; },
                          [&] { engine::Preferences::Set(preference, JsonWriter::Write(order)); });
    const std::function<void()> noteGiven = [&] {
        userData::SetValue(givenOrder, payment.order);
        if (onGiven) onGiven();
    };
    const bool isGiven = co_await Rewards::GetPurchased(rewards, source, payment, noteGiven);
    if (isGiven) engine::Preferences::Delete(preference);  // a write may have arrived although it failed
    co_return isGiven;
}

engine::Task<> Shop_order::Resume() {
    const std::string preference = orderPreference();
    if (!engine::Preferences::Has(preference) || userData_transfer::isBlockedByServerResult) co_return;
    const Record order = JsonReader::Read<Record>(engine::Preferences::GetText(preference));
    const int number = order.Int("number");
    if (number == firebase_store::LastOrder() && number != userData::GetValue(givenOrder)) {
        const Reward_records items = itemsOfOrder(order);
        const Payment paidBefore;
        const std::function<void()> noteGiven = [&] {
            userData::SetValue(givenOrder, number);
            if (Lobby_shop_itemBox::IsBox(order.Int("cell")))
                Lobby_shop_itemBox::NoteBought(order.Int("cell"), order.Int("count"));
        };
        co_await Rewards::GetPurchased(items, order.Text("source"), paidBefore, noteGiven);
    }
    engine::Preferences::Delete(preference);
}

}  // namespace orvanthal
