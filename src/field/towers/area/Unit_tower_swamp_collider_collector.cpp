/*
 * Turns trigger events into slows on enemies. Entering adds a slow to the enemy's node and records
 * the pair in overlap_enemies; leaving, or the end of the swamp, stops it through that record. The
 * slow runs until it is stopped, so a lost record would leave its enemy slowed.
 */
#include "towers/area/Unit_tower_swamp_collider_collector.h"

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "battle/units/Unit.h"
#include "enemies/Enemy.h"
#include "enemies/effects/Enemy_buff_slow.h"
#include "platform/animation/Animator.h"
#include "platform/physics/Collider.h"
#include "towers/Targets.h"

namespace orvanthal {
namespace {

// Counts just the collider on the node named "col", so an enemy's other colliders add no second
// slow.
Enemy* waderOf(const engine::Collider& collider) {
    return collider.GetNode().Name() == "col" ? Targets::OwnerOf(collider) : nullptr;
}

}  // namespace

void Unit_tower_swamp_collider_collector::onTriggerEnter(engine::Collider& other) {
    if (Enemy* enemy = waderOf(other); unit->IsAbleToAttack(enemy)) Set_speed_slow(*enemy);
}

void Unit_tower_swamp_collider_collector::onTriggerExit(engine::Collider& other) {
    // No IsAbleToAttack here: who became unattackable inside must still lose the slow.
    if (const Enemy* enemy = waderOf(other)) Set_speed_normal(*enemy);
}

void Unit_tower_swamp_collider_collector::onDestroy() {
    for (const Wader& wader : overlap_enemies) {
        if (wader.slow) wader.slow->Stop();
    }
}

void Unit_tower_swamp_collider_collector::Set_speed_slow(Enemy& enemy) {
    auto& slow = enemy.GetNode().Add<Enemy_buff_slow>();
    slow.Init(unit->stats->enemy_slow_amount(), Enemy_buff_slow::untilStopped);
    overlap_enemies.push_back({enemy, slow});

    unit->GetNode().Get<engine::Animator>().Play("shoot");
    Effects::Show("new/fx/fx_splash", enemy.Position(), 0.5f);
    Sound::Playsfx("shoot_swamp");
}

// Those who died in here have lost their slow already.
void Unit_tower_swamp_collider_collector::Set_speed_normal(const Enemy& enemy) {
    for (const Wader& wader : overlap_enemies) {
        if (wader.enemy == &enemy && wader.slow) wader.slow->Stop();
    }
    // Erasing comes after Stop, which needs the stored reference.
    std::erase_if(overlap_enemies, [&](const Wader& wader) { return wader.enemy == &enemy || !wader.slow; });
}

}  // namespace orvanthal
