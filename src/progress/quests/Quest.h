#pragma once

#include <string>

namespace orvanthal {

// The daily, weekly and repeated quests.
class Quest {
public:
    static void Hide() {}
    static void Check_kill() {}
    static void RefreshUI_resource(const std::string& /*resource_key*/) {}  // its counter in the window
    static void Check_nickname() {}                                         // the player chose a name
    static void Check_clearTiny(int /*stage_id*/) {}
    static void Check_clearBoss(int /*stage_id*/) {}
    static void Check_clearChallenge(const std::string& /*map_type*/) {}
    static void Check_clearStage() {}  // a battle of any kind was won
    static void Check_towerUpgrade_level() {}
    static void Check_towerUpgrade_grade() {}
    static void Check_adwatch() {}
    static void Check_purchased() {}
    static void Check_openbox_unit() {}
    static void Check_openbox_magicstone() {}
    static void Check_openbox_part() {}
    static void Reset() {}  // forgets the rows, which are in the old language
};

}  // namespace orvanthal
