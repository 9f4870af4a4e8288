/*
 * Moves a balloon straight to a fixed spot and bursts it there, or earlier if it touches an enemy
 * while its tower has a target. Move tests for a touch before it takes a step. Both ways end in
 * Hit, which shows the blast, has the tower deal the damage and removes the balloon.
 */
#include "towers/shooting/Unit_tower_balloonbomb_bullet.h"

#include <algorithm>

#include "app/sound/Sound.h"
#include "app/tool/v.h"
#include "battle/camera/ShakeCamera.h"
#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "platform/time/Clock.h"
#include "towers/shooting/Unit_tower_balloonbomb.h"

namespace orvanthal {

// The speed shrinks with the distance: for a spot at 50 of a range of 100, the balloon flies at
// half of bullet_speed. Beyond the range the factor stays at 1, so a farther spot takes longer.
Unit_tower_balloonbomb_bullet::Unit_tower_balloonbomb_bullet(Unit_tower_balloonbomb& launcher,
                                                             engine::Vec2 muzzle, engine::Vec2 spot)
    : Shot(launcher),
      tower(launcher),
      pos_end(spot),
      speed(std::min(1.f, muzzle.Distance(spot) / launcher.stats().range()) *
            launcher.stats().bullet_speed()) {}

void Unit_tower_balloonbomb_bullet::Move() {
    constexpr float dis_trigger_end = 1;
    if (tower->hasFoundTarget && Touches_enemy()) return Hit();
    const engine::Vec2 next =
        engine::MoveTowards(GetNode().WorldPosition(), pos_end, speed * engine::Clock::Delta());
    if (next.Distance(pos_end) < dis_trigger_end) return Hit();
    GetNode().SetWorldPosition(next);
}

// Tombs lie on the same layer, and are nobody.
bool Unit_tower_balloonbomb_bullet::Touches_enemy() const {
    constexpr float dis_trigger_enemy = 5;
    const engine::Vec2 position = GetNode().WorldPosition();
    const engine::Node& enemies = v::trEnemy();
    for (int i = 0; i < enemies.ChildCount(); ++i) {
        const engine::Node& passed = enemies.Child(i);
        if (passed.WorldPosition().Distance(position) <= dis_trigger_enemy && passed.Find<Enemy>())
            return true;
    }
    return false;
}

void Unit_tower_balloonbomb_bullet::Hit() {
    const engine::Vec2 center = GetNode().WorldPosition();
    Show_blast(center, tower->stats().splash_radius());
    // The sprite has a position of its own, so this effect shows at the balloon as drawn, while
    // the blast and its damage are centred on the node.
    Effects::Show("new/fx/fx_destroy_balloon", Position(), 1.5f);
    Sound::Playsfx("shoot_bomb");
    ShakeCamera::Shake();
    tower->Hit_splash(center);
    SelfDestroy();
}

}  // namespace orvanthal
