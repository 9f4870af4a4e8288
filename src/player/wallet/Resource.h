#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The player's wallet: currencies, boxes, materials, death stones, sweep tickets, daily refills and permanent
// purchases, all by resource key ("gem"). The amounts live on the server; changes of the wallet run one after
// another, show the busy overlay and are noted in the event log.
class Resource {
public:
    using Amounts = engine::OrderedMap<int>;

    static engine::Task<int> getValue(std::string key);
    static engine::Task<int> GetValue_server(std::string key);
    static engine::Task<bool> IsEnough(std::string key, int amount);

    static engine::Task<> Increase(std::string key, int value, std::string source, int player_level = -1);
    // Whether it was paid: give nothing when it was not.
    static engine::Task<bool> Decrease(std::string key, int value, std::string source);
    static engine::Task<> IncreaseAll(Amounts amounts, std::string source);
    static engine::Task<> DecreaseAll(std::vector<std::string> keys, std::string source);  // to 0

    static engine::Task<> Increase_server(std::string key, int amount);
    static engine::Task<> Decrease_server(std::string key, int amount);
    static engine::Task<> PutAll_server(Amounts amounts);  // absolute amounts
    static engine::Task<> GetAll_fromServer();
    static engine::Task<> GetAllCS_fromServer();  // gifts of the support staff

    static engine::Task<> ChargeDeathstone_byTime();
    static engine::Task<> Charge_full();  // the refill of each day

    static engine::Task<> SetUI(std::string key);
    static engine::Task<> SetUI_all();
    static void Press_chargeGem();
    static void Press_chargeDiamond();
    static void Press_chargeDeathstone();
    static void FitContent(engine::Node& target);  // scrolls the shop to a row

    static bool is_cache() { return !cache_resource.empty(); }
    static bool Is_cache(std::string_view code) { return cache_resource.Contains(code); }
    static void Clear_cache() { cache_resource.Clear(); }

    static inline Amounts cache_resource;  // last known amounts, by storage code
    static inline bool isCharging_deathstone = false;
};

}  // namespace orvanthal
