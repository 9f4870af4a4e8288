#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// Offers that follow an event and last an hour.
class Dialog_conditionShop {
public:
    static void Hide() {}
    static void Check_condition() {}
    static engine::Task<bool> Start_package(std::string /*condition*/, std::string /*kind*/, int /*value*/) {
        co_return false;
    }

    static inline bool isShow = false;
};

}  // namespace orvanthal
