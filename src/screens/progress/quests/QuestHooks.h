#pragma once

#include <string_view>

namespace orvanthal {

// The deeds that quests count. Each is told to the given sets of quests, one after the other. A set has
// `Lists`, its table's quests by deed, and `Set_progress(ids, target_value)`. The game tells `Quest`, which
// reaches all three.
template <class... Sets>
class QuestHooks {
public:
    // Called for every enemy: in a battle it only counts, unless it finishes a quest.
    static void Check_kill() { (Sets::Set_progress(Sets::Lists::ids_kill, -1), ...); }
    static void Check_nickname() { (Sets::Set_progress(Sets::Lists::ids_nickname, -1), ...); }
    // Once a day, by the daily reset.
    static void Check_run() { (Sets::Set_progress(Sets::Lists::ids_run, -1), ...); }
    static void Check_towerUpgrade_level() {
        (Sets::Set_progress(Sets::Lists::ids_towerUpgrade_level, -1), ...);
    }
    static void Check_towerUpgrade_grade() {
        (Sets::Set_progress(Sets::Lists::ids_towerUpgrade_grade, -1), ...);
    }
    static void Check_adwatch() { (Sets::Set_progress(Sets::Lists::ids_adwatch, -1), ...); }
    static void Check_purchased() { (Sets::Set_progress(Sets::Lists::ids_purchase, -1), ...); }
    static void Check_openbox_unit() { (Sets::Set_progress(Sets::Lists::ids_openbox_unit, -1), ...); }
    static void Check_openbox_magicstone() {
        (Sets::Set_progress(Sets::Lists::ids_openbox_magicstone, -1), ...);
    }
    static void Check_openbox_part() { (Sets::Set_progress(Sets::Lists::ids_openbox_part, -1), ...); }

    // A battle of any kind was won.
    static void Check_clearStage() { (Sets::Set_progress(Sets::Lists::ids_clearStage, -1), ...); }
    // Stage ids count from 0, the targets of quests from 1.
    static void Check_clearTiny(int stage_id) {
        (Sets::Set_progress(Sets::Lists::ids_clearTiny, stage_id + 1), ...);
    }
    static void Check_clearBoss(int stage_id) {
        (Sets::Set_progress(Sets::Lists::ids_clearBoss, stage_id + 1), ...);
    }
    static void Check_clearChallenge(std::string_view map_type) {
        if (map_type == "challenge_magicstone")
            (Sets::Set_progress(Sets::Lists::ids_clearChallenge_magicstone, -1), ...);
        if (map_type == "challenge_part") (Sets::Set_progress(Sets::Lists::ids_clearChallenge_part, -1), ...);
        if (map_type == "challenge_tower")
            (Sets::Set_progress(Sets::Lists::ids_clearChallenge_tower, -1), ...);
    }

    // --- Nothing in the game calls these. ---
    static void Check_clearGeneral(int stage_id) {
        (Sets::Set_progress(Sets::Lists::ids_clearGeneral, stage_id + 1), ...);
    }
};

}  // namespace orvanthal
