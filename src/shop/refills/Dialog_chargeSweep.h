#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// Refills the sweep tickets.
class Dialog_chargeSweep {
public:
    static void Show() {}
    static void Hide() {}
    static engine::Task<> Charge_sweep(std::string /*type*/) { co_return; }
    static void SetUI_btns() {}
};

}  // namespace orvanthal
