/*
 * Runs the skills that strike at intervals. Start_cool registers a cooldown with the manager for
 * each type in `stats`, so Init must have filled them before; Cast_skill carries out one strike of
 * a type, and End removes the manager and empties the totals. The helpers above them choose the
 * enemies, working on lists of their own.
 */
#include "enemies/skills/Skill_cool.h"

#include "app/tool/v.h"
#include "battle/Battle_towerPoint.h"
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

using Targets = std::vector<engine::Ref<Enemy>>;

// Removes bosses from the caller's list, unless the skill's row includes them.
void spareBosses(Targets& targets, const std::string& row) {
    if (json_skill::Is_targetIncludeBoss(row)) return;
    std::erase_if(targets, [](const auto& enemy) { return enemy->stats->has_boss(); });
}

// nullptr when there is nobody to strike.
Enemy* anyTarget(const Enemies& enemies, std::string_view type, const std::string& row) {
    // Any type that does not end in "_air" looks for its target on the ground.
    Targets targets = type.ends_with("_air") ? enemies.Get_enemiesAir() : enemies.Get_enemiesGround();
    spareBosses(targets, row);
    // The draw comes after the bosses are gone, so a strike is not spent on one that is spared.
    return targets.empty() ? nullptr : engine::Random::OneOf(targets).Get();
}

// Only the oldest few are looked at: one that is spared is not made up for.
void changeOldest(Targets targets, size_t count, const std::string& row) {
    // Cutting before sparing fixes who is considered: with a count of 3 and a boss among the first
    // three, at most two enemies change.
    if (targets.size() > count) targets.resize(count);
    spareBosses(targets, row);
    std::erase_if(targets, [](const auto& enemy) { return enemy->invincibleTime > 0; });
    for (const auto& enemy : targets) {
        if (enemy) enemy->Change_toEnemy(json_skill::Get_toEnemyKey(row));
    }
}

}  // namespace

void Skill_cool::Start_cool() {
    // A manager that still stands is used again rather than joined by a second one.
    if (!coolManager) coolManager = v::trSystemBattle().Add<Skill_cool_manager>();
    for (const auto& [type, entry] : stats) {
        const float cool_sec = json_skill::Get_cool(stats.RowOf(type));
        // Such a skill is logged and left out, while the others are still registered.
        if (cool_sec <= 0) {
            engine::Log::Error("the skill " + stats.RowOf(type) + " has no cool_sec and is never cast");
            continue;
        }
        coolManager->Regist(type, cool_sec, "gametime");
        // Set only here, so isPlay stays as it was when no skill has a usable cooldown.
        isPlay = true;
    }
}

void Skill_cool::Cast_skill(const std::string& type) {
    const Enemies* enemies = v::trSystem().Find<Enemies>();
    const std::optional<float> amount = stats.Of(type).amount;
    // A type without a total has no amount and does nothing.
    if (!enemies || !amount) return;
    const std::string row = stats.RowOf(type);
    if (type == "dmg_air" || type == "dmg_ground") {
        if (Enemy* target = anyTarget(*enemies, type, row)) target->TakeDamage(*amount, "skill", false);
    } else if (type == "enemyslow_air" || type == "enemyslow_ground") {
        Enemy* target = anyTarget(*enemies, type, row);
        // The amount is the strength of the slowing; how long it lasts comes from the skill's row.
        if (target) Enemy_buff_slow::Put_on(*target, *amount, json_skill::Get_duration(row));
    } else if (type == "towerpoint") {
        Battle_towerPoint::Increase_towerPointExp(*amount);
    } else if (type == "change_worm" && *amount >= 1) {
        changeOldest(enemies->Get_enemiesAll(), static_cast<size_t>(*amount), row);
    }
}

void Skill_cool::End() {
    isPlay = false;
    if (coolManager) coolManager->Destroy();
    stats.Clear();
}

}  // namespace orvanthal
