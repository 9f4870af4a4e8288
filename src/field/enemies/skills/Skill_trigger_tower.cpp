/*
 * Rolls once per call; a failed roll returns the damage unchanged, a successful one raises it by
 * the skill's amount.
 */
#include "enemies/skills/Skill_trigger_tower.h"

namespace orvanthal {

float Skill_trigger_tower::Apply_dmgCannonChance(float dmg) {
    const SkillTotals::Entry skill = stats.Of("dmg_cannon_chance");
    if (!SkillTotals::Roll(skill.chance.value_or(0))) return dmg;
    return SkillTotals::Raised(dmg, skill.amount.value_or(0), "dmg_cannon_chance_0");
}

}  // namespace orvanthal
