/*
 * Gathers the passive skills of a battle and starts them. Set_skills empties two registers, lets
 * research, magic stones and artifacts add their keys through Regist, and then hands each group's
 * list to the class that runs it. registedSkillKeys counts how often a key was added and feeds the
 * HUD, while registedSkillGroups keeps the keys by group, repeats included, for Begin_skills. The
 * groups must therefore be filled before the skills begin.
 */
#include "battle/Battle_skills.h"

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/battle/json_skill.h"
#include "data/battle/json_unit.h"
#include "data/items/json_artifact.h"
#include "data/items/json_enhance.h"
#include "data/items/json_magicstone.h"
#include "data/json.h"
#include "enemies/skills/Skill_buff.h"
#include "enemies/skills/Skill_buffCondition.h"
#include "enemies/skills/Skill_cool.h"
#include "enemies/skills/Skill_trigger_enemy.h"
#include "enemies/skills/Skill_trigger_tower.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Node.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "player/store/userData_myItems_magicstone.h"

namespace orvanthal {
namespace {

constexpr int gradeWithSkill = 5;  // of magic stones and towers

// Most grades of an item name a stat or nothing, not a skill.
void registIfSkill(const std::string& key) {
    if (json_skill::Is_validSkillKey(key)) Battle_skills::Regist(key);
}

}  // namespace

void Battle_skills::Set_skills() {
    // Stops skills still running from an earlier call before their lists are replaced.
    if (isActive) End();
    registedSkillGroups.Clear();
    // End empties only the groups, so the keys of the previous battle are still here and would be
    // counted on top of the new ones.
    registedSkillKeys.Clear();
    Regist_enhanceSkills();
    Regist_magicstones();
    Regist_artifact();
    Begin_skills();
    SetUI_hud();
    isActive = true;
}

void Battle_skills::End() {
    isActive = false;
    End_skills();
    registedSkillGroups.Clear();
}

void Battle_skills::Regist(const std::string& skill_key) {
    const std::string& group = json_skill::Get_skillGroup(skill_key);
    // Returns before either register is touched, so a key without a group neither counts in the
    // HUD nor starts.
    if (group.empty()) {
        tool::tshow_error("skill_group is null");
        return;
    }
    // A key that is registered twice stands at 2 here and appears twice in its group's list.
    const int count = ++registedSkillKeys[skill_key];
    tool::tshow("<color=orange> skill key : " + skill_key + " | count ; " + tool::StrN(count));
    registedSkillGroups[group].push_back(skill_key);
}

void Battle_skills::Regist_enhanceSkills() {
    for (const int id : json_enhance::ids_skill) {
        const std::string& key = json_enhance::key(id);
        // Level 0 means that the research has not been done.
        if (userData::Get_enhance_level(key) > 0) Regist(key);
    }
}

void Battle_skills::Regist_magicstones() {
    for (const int uniqueId : userData_myItems_magicstone::getEquippedMagicstoneUniqueIds()) {
        const int grade = userData::Get_gradeId("magicstone", uniqueId);
        // A stone of grade 4 is passed over without looking up its key; one of grade 5 goes on.
        if (grade < gradeWithSkill) continue;
        const int id = userData_myItems_magicstone::GetMagicstoneId_byUniqueId(uniqueId);
        if (id >= 0) registIfSkill(json_magicstone::Get_skillKey(id, grade));
    }
}

void Battle_skills::Regist_artifact() {
    for (const int uniqueId : userData::Get_artifactUniqueIds_currentDeck()) {
        // An empty place in the deck has a negative id. It gets grade -1 without asking the save,
        // and then fails the test below together with grade 0.
        const int grade = uniqueId < 0 ? -1 : userData::Get_gradeId("artifact", uniqueId);
        if (grade > 0) registIfSkill(json_artifact::Get_skillKey(userData::GetArtifactId(uniqueId), grade));
    }
}

void Battle_skills::Regist_tower() {
    for (const int uniqueId : userData::towerUniqueIds_currentDeck()) {
        const int grade = uniqueId < 0 ? -1 : userData::Get_gradeId("unit", uniqueId);
        if (grade < gradeWithSkill) continue;
        registIfSkill(json_unit::Get_skillKey(userData::Get_itemId("unit", uniqueId), grade));
    }
}

// Only these five groups are started. A skill of any other group would count in the HUD and do
// nothing, so a new group needs a line here and one in End_skills.
void Battle_skills::Begin_skills() {
    if (const auto* keys = registedSkillGroups.Find("buff")) Skill_buff::Init(*keys);
    if (const auto* keys = registedSkillGroups.Find("buff_condition")) Skill_buffCondition::Init(*keys);
    if (const auto* keys = registedSkillGroups.Find("cool")) Skill_cool::Init(*keys);
    if (const auto* keys = registedSkillGroups.Find("trigger_enemy")) Skill_trigger_enemy::Init(*keys);
    if (const auto* keys = registedSkillGroups.Find("trigger_tower")) Skill_trigger_tower::Init(*keys);
}

// Ends all five classes, including those that had no skills in this battle.
void Battle_skills::End_skills() {
    Skill_cool::End();
    Skill_buff::End();
    Skill_trigger_enemy::End();
    Skill_trigger_tower::End();
    Skill_buffCondition::End();
}

void Battle_skills::SetUI_hud() {
    trSkill().SetActive(!registedSkillKeys.empty());
    trSkill().Get<engine::Text>("label/t").SetText(json::strUI(text::activeSkills));
    trSkill().Get<engine::Text>("label/t_desc").SetText(json::strUI(text::view));
}

engine::Node& Battle_skills::trSkill() { return v::trHud_ingame().Get("top/info/skills"); }
engine::Animator& Battle_skills::anim() { return trSkill().Get<engine::Animator>("label"); }

}  // namespace orvanthal
