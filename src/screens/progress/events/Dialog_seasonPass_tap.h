#pragma once

#include <string>

#include "app/state/PerPlayer.h"

namespace orvanthal {

// The two tabs of the season pass, and what stands above both.
class Dialog_seasonPass_tap {
public:
    static void Prepare();
    static void SetUI();

    static inline PerPlayer<std::string> tap_name = "level";  // or "quest"; also for the next opening

private:
    static void Press_tap(const std::string& name);
};

}  // namespace orvanthal
