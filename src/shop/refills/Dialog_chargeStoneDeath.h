#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// Refills the death stones.
class Dialog_chargeStoneDeath {
public:
    static constexpr int cooltime_ad = 1800;  // seconds between two adverts

    static void Show() {}
    static void Hide() {}
    static engine::Task<> Charge_deathstone(std::string /*type*/) { co_return; }
    static void SetUI_btnAd() {}
};

}  // namespace orvanthal
