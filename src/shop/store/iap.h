#pragma once

#include <string>
#include <string_view>

#include "platform/tasks/Task.h"

namespace orvanthal {

// What is sold for money.
class iap {
public:
    static void Pre() {}
    static void BuyItem(std::string_view /*key*/) {}
    static std::string GetPrice(std::string_view /*key*/) { return "-"; }

    // Whether the player owns what is bought once and for good.
    static engine::Task<> Check_purchase_permanentItems();
    static inline bool isPurchased_removead = false;
    static inline bool isPurchased_speed3x = false;
};

}  // namespace orvanthal
