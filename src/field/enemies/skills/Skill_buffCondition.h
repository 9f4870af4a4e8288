#pragma once

#include "enemies/skills/SkillTotals.h"

namespace orvanthal {

// The skills that grow with the number of towers of one kind on the field.
class Skill_buffCondition {
public:
    static void Init(const std::vector<std::string>& skill_keys) { stats.Init(skill_keys); }
    static void End() { stats.Clear(); }

    static float Apply_dmg_cannon_count(float atk);
    static float Apply_towerpoint_lifecrystal_count(float towerPoint);

    static inline SkillTotals stats{""};
};

}  // namespace orvanthal
