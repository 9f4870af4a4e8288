#pragma once

#include "enemies/skills/SkillTotals.h"

namespace orvanthal {

// The skills that may spoil an enemy's trick. Each question is a roll of its own.
class Skill_trigger_enemy {
public:
    static void Init(const std::vector<std::string>& skill_keys) { stats.Init(skill_keys); }
    static void End() { stats.Clear(); }

    static bool Is_seekNinja();                              // it fails to cloak
    static bool Is_breakEggNow(std::string_view enemy_key);  // the egg breaks as it appears

    static inline SkillTotals stats{"_0"};
};

}  // namespace orvanthal
