#include "enemies/skills/Skill_cool.h"

#include <algorithm>

#include "app/tool/v.h"
#include "battle/Battle_towerPoint.h"
#include "battle/fx/Effects.h"
#include "data/battle/json_skill.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_stats.h"
#include "enemies/effects/Enemy_buff_slow.h"
#include "enemies/skills/Skill_cool_manager.h"
#include "platform/base/Log.h"
#include "platform/random/Random.h"

namespace orvanthal {
namespace {

void spareBosses(Skill_cool::Targets& targets, const std::string& row) {
    if (json_skill::Is_targetIncludeBoss(row)) return;
    std::erase_if(targets, [](const auto& enemy) { return enemy->stats->has_boss(); });
}

// nullptr when there is nobody to strike.
Enemy* anyOf(Skill_cool::Targets targets, const std::string& row) {
    spareBosses(targets, row);
    return targets.empty() ? nullptr : engine::Random::OneOf(targets).Get();
}

}  // namespace

void Skill_cool::Start_cool() {
    if (!coolManager) coolManager = v::trSystemBattle().Add<Skill_cool_manager>();
    for (const auto& [type, entry] : stats) {
        const float cool_sec = json_skill::Get_cool(stats.RowOf(type));
        if (cool_sec <= 0) {
            engine::Log::Error("the skill " + stats.RowOf(type) + " has no cool_sec and is never cast");
            continue;
        }
        coolManager->Regist(type, cool_sec, "gametime");
        isPlay = true;
    }
}

void Skill_cool::Cast_skill(const std::string& type) {
    if (!v::trSystem().Find<Enemies>() || !stats.Of(type).amount) return;
    if (type == "dmg_air") Cast_skill_dmg(type, Enemies::Get_enemiesAir());
    if (type == "dmg_ground") Cast_skill_dmg(type, Enemies::Get_enemiesGround());
    if (type == "enemyslow_air") Cast_skill_enemyslow(type, Enemies::Get_enemiesAir());
    if (type == "enemyslow_ground") Cast_skill_enemyslow(type, Enemies::Get_enemiesGround());
    if (type == "towerpoint") Cast_skill_towerpoint(type);
    if (type == "change_worm") Cast_skill_change_worm(type, Enemies::Get_enemiesAll());
}

void Skill_cool::Cast_skill_dmg(const std::string& type, const Targets& targets) {
    Enemy* target = anyOf(targets, stats.RowOf(type));
    if (!target) return;
    Effects::Show(target->stats->is_air() ? "new/fx/fx_skill_lightning" : "new/fx/fx_skill_hotStone",
                  target->trCenter->WorldPosition(), 1);
    target->TakeDamage(*stats.Of(type).amount, "skill", false);
}

void Skill_cool::Cast_skill_enemyslow(const std::string& type, const Targets& targets) {
    const std::string row = stats.RowOf(type);
    Enemy* target = anyOf(targets, row);
    if (target) Enemy_buff_slow::Put_on(*target, *stats.Of(type).amount, json_skill::Get_duration(row));
}

void Skill_cool::Cast_skill_towerpoint(const std::string& type) {
    Battle_towerPoint::Increase_towerPointExp(*stats.Of(type).amount);
}

// Only the oldest few are looked at: one that is spared is not made up for.
void Skill_cool::Cast_skill_change_worm(const std::string& type, Targets targets) {
    const std::string row = stats.RowOf(type);
    const std::string& kind = json_skill::Get_toEnemyKey(row);
    targets.resize(std::min(targets.size(), static_cast<size_t>(std::max(0.f, *stats.Of(type).amount))));
    spareBosses(targets, row);
    // One of that kind would only come back unhurt, and those of the bug house a thousand times as tough.
    std::erase_if(targets,
                  [&](const auto& enemy) { return enemy->invincibleTime > 0 || enemy->enemy_key == kind; });
    for (const auto& enemy : targets) {
        if (enemy) enemy->Change_toEnemy(kind);
    }
}

void Skill_cool::End() {
    isPlay = false;
    if (coolManager) coolManager->Destroy();
    stats.Clear();
}

}  // namespace orvanthal
