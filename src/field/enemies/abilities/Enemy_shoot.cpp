#include "enemies/abilities/Enemy_shoot.h"

#include <algorithm>

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "enemies/Enemy.h"
#include "enemies/abilities/Enemy_bullet16.h"
#include "enemies/abilities/enemyIds.h"
#include "towers/Shot.h"
#include "towers/shooting/Unit_tower_balloonbomb.h"
#include "towers/shooting/Unit_tower_balloonbomb_bullet.h"

namespace orvanthal {
namespace {

bool popBalloon(const Enemy& enemy, Unit_tower_balloonbomb_bullet& balloon) {
    const engine::Vec2 position = balloon.Position();
    if (position.Distance(enemy.Position()) > enemy.stats->range) return false;
    Effects::Show("new/fx/fx_destroy_balloon", position, 1.5f);
    Effects::Show("new/fx/fx_hit", enemy.Position(), 1);
    balloon.SelfDestroy();
    Sound::Playsfx("shoot_pistol");
    return true;
}

}  // namespace

bool Enemy_shoot::Shoot(Enemy& enemy) {
    constexpr int stepsBetweenLooks = 60;
    if (++enemy.count_callShoot > stepsBetweenLooks) enemy.count_callShoot = 0;
    if (enemy.count_callShoot % stepsBetweenLooks != 0) return false;
    for (const auto& [id, unit] : Units::units) {
        if (!unit || unit->tower_key != "balloonbomb") continue;
        const auto* tower = unit->GetNode().Find<Unit_tower_balloonbomb>();
        auto* balloon = tower ? tower->First_balloon() : nullptr;
        if (balloon && popBalloon(enemy, *balloon)) return true;
    }
    return false;
}

bool Enemy_shoot::Shoot_whenDie(const Enemy& enemy) {
    if (enemy.enemy_id != enemyIds::sapper && enemy.enemy_id != enemyIds::rocketeer) return false;
    const Unit* unit = Enemy::Nearest_unit(enemy.Position(), enemy.stats->range);
    if (unit) Shoot16(enemy, *unit);
    return unit;
}

void Enemy_shoot::Shoot16(const Enemy& enemy, const Unit& targetUnit) {
    constexpr float shareOfAttack = 0.2f;
    engine::Node& shot = Make_shot("new/bullet/enemy_16", enemy);
    Aim(shot, targetUnit.trCenter->WorldPosition());
    shot.GetOrAdd<Enemy_bullet16>().Init(
        Enemy::bullet_speed, std::max(shareOfAttack * enemy.stats->atk, 1.0f), targetUnit.uniqueId_battle);
}

engine::Node& Enemy_shoot::Make_shot(std::string_view template_, const Enemy& enemy) {
    // Where the muzzle is, not where it is drawn: that depends on the frame rate.
    return Shot::Make(template_, enemy.trSprite->Get("pos_shoot").WorldPosition() - enemy.look.Shift());
}

void Enemy_shoot::Aim(engine::Node& shot, engine::Vec2 goal) {
    shot.SetRotation(Shot::DegreesOf(goal - shot.WorldPosition()));
}

}  // namespace orvanthal
