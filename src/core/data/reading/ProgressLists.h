#pragma once

#include <string_view>
#include <utility>
#include <vector>

namespace orvanthal {

// The quests of a table by what advances them, so that an event of the game reaches all of its quests at
// once. Each quest table has lists of its own.
template <class Table>
class ProgressLists {
public:
    static inline std::vector<int> ids_kill, ids_nickname, ids_run, ids_towerUpgrade_level,
        ids_towerUpgrade_grade, ids_clearGeneral, ids_clearTiny, ids_clearChallenge_magicstone,
        ids_clearChallenge_part, ids_clearChallenge_tower, ids_clearBoss, ids_adwatch, ids_purchase,
        ids_clearStage, ids_openbox_unit, ids_openbox_magicstone, ids_openbox_part;

protected:
    // A quest of another kind is in no list: nothing advances it.
    static void File(int id, std::string_view progress_type) {
        static const std::pair<std::string_view, std::vector<int>*> lists[] = {
            {"kill", &ids_kill},
            {"nickname", &ids_nickname},
            {"run", &ids_run},
            {"upgrade_tower_level", &ids_towerUpgrade_level},
            {"upgrade_tower_grade", &ids_towerUpgrade_grade},
            {"clear_general", &ids_clearGeneral},
            {"clear_tiny", &ids_clearTiny},
            {"clear_challenge_magicstone", &ids_clearChallenge_magicstone},
            {"clear_challenge_part", &ids_clearChallenge_part},
            {"clear_challenge_tower", &ids_clearChallenge_tower},
            {"clear_boss", &ids_clearBoss},
            {"adwatch", &ids_adwatch},
            {"purchase", &ids_purchase},
            {"clear_stage", &ids_clearStage},
            {"openbox_unit", &ids_openbox_unit},
            {"openbox_magicstone", &ids_openbox_magicstone},
            {"openbox_part", &ids_openbox_part},
        };
        for (const auto& [type, ids] : lists) {
            if (type == progress_type) ids->push_back(id);
        }
    }
};

}  // namespace orvanthal
