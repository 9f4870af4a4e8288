#pragma once

#include <string>
#include <vector>

#include "platform/base/OrderedMap.h"

namespace engine {
class Animator;
class Node;
}  // namespace engine

namespace orvanthal {

// The passive skills that the player brings into a battle through research, magic stones and artifacts, or
// gains in it by a card. A skill that is registered twice counts twice.
class Battle_skills {
public:
    // Collects the skills and starts them, as a battle begins.
    static void Set_skills();
    static void End();

    static void Regist(const std::string& skill_key);
    static void Regist_enhanceSkills();
    static void Regist_magicstones();
    static void Regist_artifact();
    static void Begin_skills();
    static void End_skills();

    static void SetUI_hud();
    static engine::Node& trSkill();  // the badge in the HUD
    static engine::Animator& anim();

    static inline engine::OrderedMap<int> registedSkillKeys;  // how often; stays until the next battle
    static inline engine::OrderedMap<std::vector<std::string>> registedSkillGroups;
    static inline bool isActive = false;

    // --- Nothing in the game calls these. ---
    static void Regist_tower();
};

}  // namespace orvanthal
