#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"
#include "player/wallet/Payment.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The player's wallet: currencies, boxes, materials, death stones, sweep tickets, daily refills and permanent
// purchases, all by resource key ("gem"). The amounts live on the server. Changes run one after another, show
// the busy overlay and are noted in the event log; a change that fails changes nothing, and the player has
// then been told.
class Resource {
public:
    using Amounts = engine::OrderedMap<int>;

    static engine::Task<int> getValue(std::string key);
    static engine::Task<int> GetValue_server(std::string key);
    static engine::Task<bool> IsEnough(std::string key, int amount);

    // Each tells whether the change was made: give nothing for a payment that was not. Whether the player has
    // enough is for the caller to check before. No payment is taken once saving is blocked: what it buys
    // would be lost.
    static engine::Task<bool> Increase(std::string key, int value, std::string source, int player_level = -1);
    static engine::Task<bool> Decrease(std::string key, int value, std::string source);
    static engine::Task<bool> IncreaseAll(Amounts amounts, std::string source, Payment payment);
    // No default argument: inside a co_await g++ 12 would destroy it twice.
    static engine::Task<bool> IncreaseAll(Amounts amounts, std::string source) {
        return IncreaseAll(std::move(amounts), std::move(source), Payment());
    }
    // A gift that nobody waits for, without the busy overlay. True when the wallet has it, perhaps from
    // before: the receipt lets it come only once.
    static engine::Task<bool> GiveOnce(std::string key, int value, std::string source, int player_level,
                                       std::string receipt);

    static engine::Task<> GetAll_fromServer();
    static engine::Task<> GetAllCS_fromServer();  // gifts of the support staff

    // Death stones come back over time; asked for wherever they are shown or needed
    // (shop/refills/Resource_deathstones.cpp).
    static engine::Task<> ChargeDeathstone_byTime();
    static engine::Task<bool> Charge_full();  // the refill of each day; false when the server refuses it

    static engine::Task<> SetUI(std::string key);
    static engine::Task<> SetUI_all();

    // The buttons of the resource bar, and the shop's row to which they lead (shop/Resource_shop.cpp).
    static void WireButtons();
    static void Press_chargeGem();
    static void Press_chargeDiamond();
    static void FitContent(engine::Node& target);  // a row of the shop's diamond list

    static bool is_cache() { return !cache_resource.empty(); }

    static inline Amounts cache_resource;  // last known amounts, by storage code
    static inline bool isCharging_deathstone = false;
    static constexpr const char* stoneStamp = "LASTTIME_STONEDEATH_CHARGED_TIME";

    // --- Nothing in the game calls these. ---
    static engine::Task<bool> DecreaseAll(std::vector<std::string> keys, std::string source);  // to 0
    static engine::Task<> PutAll_server(Amounts amounts);  // absolute amounts
    static void Clear_cache() { cache_resource.Clear(); }
    static engine::Task<> Increase_server(std::string key, int amount);
    static engine::Task<> Decrease_server(std::string key, int amount);
    static void Press_chargeDeathstone();
    static bool Is_cache(std::string_view code) { return cache_resource.Contains(code); }
};

}  // namespace orvanthal
