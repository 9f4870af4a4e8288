/*
 * Keeps the skills that cast on a timer as one static set. Init loads the totals, coolManager
 * decides when a type is due, and it calls Cast_skill only while isPlay is true.
 */
#pragma once

#include "enemies/skills/SkillTotals.h"
#include "platform/scene/Ref.h"

namespace orvanthal {

class Enemy;
class Skill_cool_manager;

// The skills that strike by themselves every few seconds while the waves run.
class Skill_cool {
public:
    using Targets = std::vector<engine::Ref<Enemy>>;

    static void Init(const std::vector<std::string>& skill_keys) { stats.Init(skill_keys); }
    static void Start_cool();
    static void Cast_skill(const std::string& type);
    static void End();

    static inline SkillTotals stats{"_0"};
    static inline engine::Ref<Skill_cool_manager> coolManager;
    static inline bool isPlay = false;

private:
    static void Cast_skill_dmg(const std::string& type, const Targets& targets);
    static void Cast_skill_enemyslow(const std::string& type, const Targets& targets);
    static void Cast_skill_towerpoint(const std::string& type);
    // Takes the list by value, unlike the other casts, so changing it leaves the caller's
    // untouched.
    static void Cast_skill_change_worm(const std::string& type, Targets targets);
};

}  // namespace orvanthal
