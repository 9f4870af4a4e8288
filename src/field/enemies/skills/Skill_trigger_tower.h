#pragma once

#include "enemies/skills/SkillTotals.h"

namespace orvanthal {

// The skills that may make a tower's hit harder. Each hit is a roll of its own.
class Skill_trigger_tower {
public:
    static void Init(const std::vector<std::string>& skill_keys) { stats.Init(skill_keys); }
    static void End() { stats.Clear(); }

    static float Apply_dmgCannonChance(float dmg);

    static inline SkillTotals stats{"_0"};
};

}  // namespace orvanthal
