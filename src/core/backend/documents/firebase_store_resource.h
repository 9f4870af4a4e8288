#pragma once

#include <functional>
#include <optional>
#include <string>

#include "backend/ServerResult.h"
#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The player's wallet on the server: one whole number a resource, named by its two-letter code. Every failed
// call ends the run through ServerResult_handler.
class firebase_store_resource {
public:
    using Amounts = engine::OrderedMap<int>;

    struct Amount {
        ServerResult result = ServerResult::Fail;
        int value = 0;
    };
    struct AmountsAnswer {
        ServerResult result = ServerResult::Fail;
        Amounts amounts;
    };

    static std::string collection_name();
    static engine::Task<Amount> Load(std::string code);
    // Makes the wallet with its starting amounts when the player has none.
    static engine::Task<AmountsAnswer> LoadAll();
    // What support staff left for the player, by resource key. It moves into the wallet in the same step: a
    // game that is killed can't lose it or take it twice.
    static engine::Task<AmountsAnswer> LoadAll_cs();
    static engine::Task<Amount> Increase(std::string code, int amount);
    static engine::Task<Amount> Decrease(std::string code, int amount);
    static engine::Task<ServerResult> SetAll(Amounts amounts);
    // Works the new amounts out from those that the wallet has, in one step with their write, whatever
    // another device does meanwhile. `step` may run again; nothing from it writes nothing and is SkipSending.
    using Step = std::function<std::optional<Amounts>(const Amounts& now)>;
    static engine::Task<AmountsAnswer> Change(Step step);  // the whole wallet as it is then

    // An amount above its threshold was seen in this run; it is reported once.
    static inline bool is_abnormal = false;
};

}  // namespace orvanthal
