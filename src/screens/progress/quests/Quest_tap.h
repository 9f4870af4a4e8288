#pragma once

#include <string>

#include "app/state/PerPlayer.h"

namespace orvanthal {

// The tabs of the quest window, one for each type of quest, with the time until the next reset.
class Quest_tap {
public:
    static void Prepare();
    static void SetUI_tap();

    static inline PerPlayer<std::string> focusedTap = "daily";  // also for the next opening

private:
    static void Press_tap(const std::string& name);
    static void SetUI_isNew();
    static void SetUI_leftTime();
};

}  // namespace orvanthal
