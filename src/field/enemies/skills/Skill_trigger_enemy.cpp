/*
 * Turns the chances in stats into yes or no, with a missing chance counting as 0.
 */
#include "enemies/skills/Skill_trigger_enemy.h"

namespace orvanthal {
namespace {

std::string_view breakerOf(std::string_view enemy_key) {
    // This key must match whole; the next two match anywhere in the key.
    if (enemy_key == "chickenegg") return "break_chickenegg";
    if (enemy_key.find("ostrichegg") != std::string_view::npos) return "break_ostrichegg";
    if (enemy_key.find("dinosauregg") != std::string_view::npos) return "break_dinosauregg";
    return "";
}

}  // namespace

bool Skill_trigger_enemy::Is_seekNinja() {
    return SkillTotals::Roll(stats.Of("seek_ninja").chance.value_or(0));
}

bool Skill_trigger_enemy::Is_breakEggNow(std::string_view enemy_key) {
    // Both chances are added before one roll, so 10 and 5 roll once at 15.
    return SkillTotals::Roll(stats.Of(breakerOf(enemy_key)).chance.value_or(0) +
                             stats.Of("break_egg_all").chance.value_or(0));
}

}  // namespace orvanthal
