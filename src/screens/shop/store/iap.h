#pragma once

#include <string>
#include <string_view>

#include "platform/base/OrderedMap.h"
#include "platform/scene/Ref.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

class iap_store;

// What is sold for money, by product keys such as "removead" or "diamond_500".
class iap {
public:
    // Somebody has signed in. The first time this starts the store; another player gets what they had paid
    // for.
    static void Pre();
    static void BuyItem(std::string_view key);

    // As the store writes them for this player; "-" as long as it hasn't told.
    static std::string GetPrice(std::string_view key);
    static void SetPrices(std::string_view key, std::string price);

    // Whether the player owns what is bought once and for good. The wallet knows, and so every device does.
    static engine::Task<> Check_purchase_permanentItems();
    static inline bool isPurchased_removead = false;
    static inline bool isPurchased_speed3x = false;

private:
    static inline engine::Ref<iap_store> uIap;
    static inline engine::OrderedMap<std::string> prices;

public:
    // --- Nothing in the game calls these. ---

    // Sums that this device keeps.
    static int dia_usage();
    static void Set_dia_usage(int amount);
    static int dia_acquisition();
    static void Set_dia_acquisition(int amount);
};

}  // namespace orvanthal
