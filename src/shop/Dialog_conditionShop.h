#pragma once

namespace orvanthal {

// Offers that follow an event and last an hour.
class Dialog_conditionShop {
public:
    static void Hide() {}
    static void Check_condition() {}

    static inline bool isShow = false;
};

}  // namespace orvanthal
