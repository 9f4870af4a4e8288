/*
 * Drives the cycle of cooling, being ready and acting. The timer starts again only when Attack
 * returns true.
 */
#include "towers/TimedTower.h"

#include "battle/Battle.h"
#include "battle/units/Unit_progress_coolAtk.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void TimedTower::awake() { coolAtkProgress = GetNode().Find<Unit_progress_coolAtk>(); }

void TimedTower::update() {
    if (Battle::isPause) return;
    Spin();
    const float coolDown = CoolDown();
    const bool isCooling = !isReadyShoot && cool_attack_timer < coolDown;
    // With Stun::CoolDown, a stunned tower that is already ready can still act; only
    // Stun::Everything holds that up too.
    if (stats().is_myStun && (stun == Stun::Everything || (stun == Stun::CoolDown && isCooling))) return;

    if (!isReadyShoot) {
        if (isCooling) cool_attack_timer += engine::Clock::Delta();
        if (coolAtkProgress) coolAtkProgress->SetUI_bar(isCooling ? cool_attack_timer / coolDown : 1);
        isReadyShoot = !isCooling;
    }
    if (isReadyShoot && Attack()) {
        cool_attack_timer = 0;
        isReadyShoot = false;
    }
    // Attack may have destroyed this tower.
    if (!IsDestroyed()) Rotate();
}

}  // namespace orvanthal
