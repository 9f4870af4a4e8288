#pragma once

#include "enemies/skills/SkillTotals.h"
#include "platform/scene/Ref.h"

namespace orvanthal {

class Skill_cool_manager;

// The skills that strike by themselves every few seconds while the waves run.
class Skill_cool {
public:
    static void Init(const std::vector<std::string>& skill_keys) { stats.Init(skill_keys); }
    static void Start_cool();
    static void Cast_skill(const std::string& type);
    static void End();

    static inline SkillTotals stats{"_0"};
    static inline engine::Ref<Skill_cool_manager> coolManager;
    static inline bool isPlay = false;
};

}  // namespace orvanthal
