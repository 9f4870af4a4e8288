#include "enemies/skills/Skill_buffCondition.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "data/battle/json_skill.h"

namespace orvanthal {
namespace {

int countOnField(std::string_view tower_key) {
    const auto isOne = [&](const auto& entry) {
        return entry.second && entry.second->tower_key == tower_key;
    };
    return static_cast<int>(std::ranges::count_if(Units::units, isOne));
}

// Each level of a family pays once for the tower that reaches its condition, and once for every further one.
float withCountBonus(float value, std::string_view family, std::string_view tower_key) {
    float bonus = 0;
    for (const auto& [type, entry] : Skill_buffCondition::stats) {
        if (!type.starts_with(family) || !entry.amount) continue;
        const int paid = countOnField(tower_key) - tool::ToInt(json_skill::GetRaw_condition(type)) + 1;
        if (paid > 0) bonus += static_cast<float>(paid) * *entry.amount;
    }
    return bonus == 0 ? value : SkillTotals::Raised(value, bonus, std::string(family) + "0");
}

}  // namespace

float Skill_buffCondition::Apply_dmg_cannon_count(float atk) {
    return withCountBonus(atk, "dmg_cannon_count_", "cannon");
}

float Skill_buffCondition::Apply_towerpoint_lifecrystal_count(float towerPoint) {
    return withCountBonus(towerPoint, "towerpoint_lifecrystal_count_", "lifecrystal");
}

}  // namespace orvanthal
