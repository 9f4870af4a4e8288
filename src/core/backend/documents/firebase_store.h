#pragma once

#include <string>

#include "backend/documents/firebase_store_config.h"
#include "backend/documents/firebase_store_resource.h"

namespace orvanthal {

// The cloud documents as the rest of the game sees them: speaks of resources by their keys, keeps the
// wallet's cache in step with the server and reports amounts that nobody can have earned.
class firebase_store {
public:
    using Amount = firebase_store_resource::Amount;
    using Amounts = firebase_store_resource::Amounts;

    struct Loaded {
        ServerResult result = ServerResult::Fail;
        bool hasAmounts = false;
    };

    // Reads the configuration document "live" or "test" into `configs`.
    static engine::Task<ServerResult> Get_configsAll(std::string type);
    static engine::Task<firebase_store_config::Flag> Get_config(std::string type, std::string key);

    static engine::Task<Loaded> LoadResourceAll();
    static engine::Task<Amount> GetResource(std::string resource_key);
    static engine::Task<Amount> IncreaseResource(std::string resource_key, int amount);
    static engine::Task<Amount> DecreaseResource(std::string resource_key, int amount);
    static engine::Task<ServerResult> PutAll(Amounts values);  // absolute amounts, by resource key
    // The same for amounts that follow from those that the wallet has at that moment: see
    // firebase_store_resource::Change. Receipt and order of the purchase that brings them stay in the wallet;
    // with a receipt that it has already, nothing is written (AlreadyExists).
    using AmountOf = std::function<int(const std::string& resource_key)>;
    using Step = std::function<std::optional<Amounts>(const AmountOf&)>;
    static engine::Task<ServerResult> ChangeAll(Step step, std::string receipt = "", int order = 0);
    // Success when the wallet has the goods of that purchase, NoData when it hasn't.
    static engine::Task<ServerResult> FindReceipt(std::string receipt);
    static bool HasReceipt(const std::string& receipt);  // as the wallet stood when it was loaded
    // This device's last order, as it stood when the wallet was loaded; 0 for none.
    static int LastOrder();
    // Where wallet and save keep it. Each device has its own: one that buys in between hides no other's.
    static std::string OrderKey();

    static void Check_abnormal(const std::string& resource_key, int value);
    static engine::Task<ServerResult> Report_abnormal(std::string key, int value);
};

}  // namespace orvanthal
