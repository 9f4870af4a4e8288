#include "app/config/config_system.h"
#include "app/state/CheatSwitches.h"
#include "app/tool/tool.h"
#include "battle/Battle.h"
#include "battle/Battle_towerPoint.h"
#include "battle/fx/Effects.h"
#include "battle/fx/SpriteRed.h"
#include "battle/hud/Battle_hud_bossHp.h"
#include "battle/pools/poolManager.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_progress_hp.h"
#include "enemies/abilities/Enemy_dodge.h"
#include "enemies/abilities/Enemy_heal.h"
#include "enemies/abilities/Enemy_refraction.h"
#include "enemies/abilities/Enemy_resistance.h"
#include "enemies/abilities/Enemy_shoot.h"
#include "enemies/abilities/Enemy_spawn.h"
#include "enemies/abilities/Enemy_weak.h"
#include "enemies/abilities/enemyIds.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

float cheatFactor() {
    if (!(CheatSwitches::isInvincible || CheatSwitches::isInvincible_enemy) || !config_system::isCheat())
        return 1;
    return CheatSwitches::isInvincible ? 1000 : 0.005f;
}

Enemy::Hit hitOn(const Enemy& enemy, float damage, std::string_view from, bool isCritic) {
    const auto [isResisted, lessened] = Enemy_resistance::Apply_resist_to(damage, from, enemy);
    const auto [isWeak, raised] = Enemy_weak::Apply_weak_from(lessened, from, enemy);
    const bool isDodged = Enemy_dodge::Is_dodge_from(from, enemy);
    return {isDodged ? 0 : raised, isResisted, isCritic, isDodged, isWeak};
}

std::string_view numberTypeOf(const Enemy::Hit& hit) {
    if (hit.isResisted) return "tDamage_resistance";
    if (hit.isWeak) return "tDamage_weak";
    return hit.isCritic ? "tDamage_critical" : "tDamage_general";
}

void countKill() {
    const int kills = userData::totalKillCount();
    if (kills >= 3) Tutorial::Show(topic::firstKills);
    if (kills >= 10) Tutorial::Show(topic::towerDetails);
    userData::Set_totalKillCount(kills + 1);
}

}  // namespace

void Enemy::TakeDamage(float damage, std::string_view from, bool isCritic) {
    if (isDead) return;
    if (enemy_id == enemyIds::prismGolem && from == "lightwatch") Enemy_refraction::Refraction_light(*this);
    if (stats->is_teleport) Teleport();
    // The light that it threw back may have blown up a powder keg beside it.
    if (isDead || invincibleTime > 0) return;

    const Hit hit = hitOn(*this, damage * cheatFactor(), from, isCritic);
    if (!stats->has_cloaking()) {
        Process_takeDamage(hit);
    } else if (!stats->is_cloaking) {
        Process_takeDamage(hit);
        Set_cloaking(true);
    }
    Enemy_spawn::Spawn(*this, "hit");
    Enemy_heal::Heal(*this, from);
}

void Enemy::Process_takeDamage(const Hit& hit) {
    stats->hp -= hit.damage;
    if (stats->has_slowdown()) {
        ++count_damage;
        Set_speed();
    }
    if (enemies->showsDamage) Show_damage(hit);
    trSprite->GetOrAdd<SpriteRed>();
    enemies->Play_hit();
    SetUI_hp();
    if (stats->hp <= 0) {
        Process_die();
    } else if (stats->has_shift()) {
        Shift();
    }
}

void Enemy::SetUI_hp() { hpProgress->SetUI_bar(stats->hp / stats->hp_max); }

void Enemy::Show_damage(const Hit& hit) const {
    const engine::Vec2 place{Position().x, GetNode().Get("pos_hp").WorldPosition().y + 0.5f};
    Effects::Show_number(numberTypeOf(hit), place + look.crowdPlace.Aside(),
                         hit.isDodged ? "-" : tool::StrF0(hit.damage));
}

void Enemy::Process_die() {
    if (isDead) return;
    Leave_battle();
    Enemy_shoot::Shoot_whenDie(*this);
    if (enemy_id == enemyIds::sparkling) Set_refractionStun();
    Enemy_spawn::Spawn(*this, "die");
    countKill();
    Battle_towerPoint::Increase_towerPointExp(Battle_towerPoint::exp_reward * stats->row->tp_weight);
    Quest::Check_kill();

    const bool winsTheStage = WinsTheStage();
    poolManager::KeepEnemyObj(&GetNode(), enemy_id);
    if (winsTheStage) Battle::Clear();
}

bool Enemy::WinsTheStage() const { return stats->has_boss() && Battle::map_name == "boss"; }

void Enemy::Leave_battle() {
    constexpr float popSeconds = 1.5f;
    constexpr float bossPop = 2;
    constexpr float popInCrowd = 0.6f;  // many fall at once, and their clouds would hide the others
    isDead = true;
    Effects::Show("new/fx/fx_enemy_die", Position() + look.crowdPlace.Aside(), popSeconds,
                  stats->has_boss()    ? bossPop
                  : enemies->isCrowded ? popInCrowd
                                       : 1);
    enemies->lastFall = Position();
    enemies->Remove(unique_id);
    if (stats->has_boss()) Battle_hud_bossHp::Remove(unique_id);
}

}  // namespace orvanthal
