/*
 * Gathers enemies for a short moment, strikes each once and then lets the beam fade. Move calls
 * Collect each frame until the time is up, then switches the beam off and leaves the rest to Hit.
 */
#include "towers/shooting/Unit_tower_lightWatch_bullet.h"

#include <algorithm>

#include "battle/Battle.h"
#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "platform/physics/BoxCollider.h"
#include "platform/time/Clock.h"
#include "towers/shooting/Unit_tower_lightWatch.h"

namespace orvanthal {

Unit_tower_lightWatch_bullet::Unit_tower_lightWatch_bullet(Unit_tower_lightWatch& lighthouse, Blow eachHit)
    : Shot(lighthouse), tower(lighthouse), blow(eachHit) {}

void Unit_tower_lightWatch_bullet::Move() {
    constexpr float secondsToCollect = 0.15f;  // of real time: the faster the game, the more run into it
    constexpr float secondsToFade = 1;
    // The node lives on for a second while it fades, and without this test it would strike again
    // in that time.
    if (!isActive) return;
    // Collecting comes before the time test, so even a first frame longer than the whole moment
    // finds its enemies.
    Collect();
    timeElapsed += engine::Clock::RealDelta();
    if (timeElapsed < secondsToCollect) return;
    isActive = false;
    GetNode().DestroyAfter(secondsToFade);
    if (!Battle::isPause) Hit();
}

void Unit_tower_lightWatch_bullet::Collect() {
    for (const auto& enemy : tower->Lit_by(GetNode().Get<engine::BoxCollider>())) {
        // An enemy that stays in the beam for several frames is noted once, and so hurt once.
        if (std::ranges::count(enemies_targeted, enemy) == 0) enemies_targeted.push_back(enemy);
    }
}

void Unit_tower_lightWatch_bullet::Hit() {
    for (const auto& enemy : enemies_targeted) {
        if (!enemy) continue;
        Effects::Show("new/fx/fx_hit", enemy->trHitbox->WorldPosition(), 0.4f);
        blow.Deal(*enemy);
    }
}

}  // namespace orvanthal
