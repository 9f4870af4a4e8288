/*
 * Gives the kinds of tower their common start and their ways to hit. Attackable and Splash turn
 * colliders into enemies that the unit may attack, and Deal sends damage through Blow with the
 * tower's critical rate and key.
 */
#include "towers/TowerBehaviour.h"

#include "app/sound/Sound.h"
#include "battle/units/Units.h"
#include "enemies/Enemy.h"
#include "platform/animation/Animator.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "towers/Blow.h"

namespace orvanthal {

void TowerBehaviour::start() {
    unit = GetNode().Get<Unit>();
    anim = GetNode().Get<engine::Animator>();
    // Comes last, so that a kind can already use unit, stats and anim in it.
    Set_up();
}

void TowerBehaviour::Load_shootSound(std::string_view name) {
    clip_shoot = Units::Clip(unit->tower_key + "_shoot", name);
}

void TowerBehaviour::Play_shoot() {
    anim->Play("shoot", true);
    if (clip_shoot) Sound::Play(clip_shoot);
}

void TowerBehaviour::Deal(Enemy& enemy, float damage) {
    Blow{damage, stats().critical_rate(), unit->tower_key}.Deal(enemy);
}

Targets::List TowerBehaviour::Attackable(const std::vector<engine::Collider*>& colliders) const {
    Targets::List enemies;
    for (const engine::Collider* collider : colliders) {
        // Kept as handles, so callers must test each one again once they have started to deal
        // damage.
        if (Enemy* enemy = Targets::OwnerOf(*collider); unit->IsAbleToAttack(enemy))
            enemies.emplace_back(enemy);
    }
    return enemies;
}

std::vector<TowerBehaviour::Caught> TowerBehaviour::Splash(engine::Vec2 center, float atRim) const {
    const float radius = stats().splash_radius();
    std::vector<Caught> caught;
    for (const engine::Collider* body : engine::Physics::OverlapCircle(center, radius, Targets::Bodies())) {
        Enemy* enemy = Targets::OwnerOf(*body);
        if (!unit->IsAbleToAttack(enemy)) continue;
        // A body can touch the circle while its own position lies outside. At distance 12 with
        // radius 10, FallOff caps the ratio at 1 and the share is just atRim.
        caught.push_back(
            {enemy, Blow::FallOff(center.Distance(body->GetNode().WorldPosition()), radius, atRim)});
    }
    return caught;
}

}  // namespace orvanthal
