#pragma once

#include <string_view>

#include "app/tool/DateTime.h"

namespace orvanthal {

// One stored time stamp, repaired on the way, and two switches of the battle.
class userData_ingame {
public:
    static DateTime GetDateTimeStamp(std::string_view key);
    static void SetDateTimeStamp(std::string_view key, DateTime moment);

    static bool isSelectionMulti();

    // --- Nothing in the game calls these. ---
    static void Set_isSelectionMulti(bool isOn);
    static bool isMoveShortTouch();
    static void Set_isMoveShortTouch(bool isOn);
};

}  // namespace orvanthal
