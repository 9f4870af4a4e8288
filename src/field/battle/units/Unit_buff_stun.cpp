/*
 * Counts down a stun on a tower, with Set_stunned keeping the flag in its stats and the icon on
 * its bar in step.
 */
#include "battle/units/Unit_buff_stun.h"

#include "battle/units/Unit.h"
#include "battle/units/Unit_progress_hp.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void Unit_buff_stun::Init(float seconds, std::string iconType) {
    timer = 0;
    isTimer = true;
    Set_duration(seconds, std::move(iconType));
}

void Unit_buff_stun::Set_duration(float seconds, std::string iconType) {
    if (!isTimer) return;  // it has just ended, and nobody would take the icon away again
    // The old icon is found by the old type, so it must go out before type changes.
    if (!type.empty() && type != iconType) Set_stunned(false);
    duration = seconds;
    type = std::move(iconType);
    Set_stunned(true);
}

void Unit_buff_stun::update() {
    constexpr float respite = 0.1f;
    timer += engine::Clock::Delta();
    if (isTimer && timer > duration) {
        isTimer = false;
        Set_stunned(false);
    }
    // With a duration of 2, the stun ends once the timer passes 2, and the component goes once it
    // passes 2.1.
    if (timer > duration + respite) Destroy();
}

void Unit_buff_stun::Set_stunned(bool isStunned) {
    if (const Unit* unit = GetNode().Find<Unit>()) unit->stats->is_myStun = isStunned;
    if (auto* bar = GetNode().Find<Unit_progress_hp>()) bar->SetIcon_stun(isStunned, type);
}

}  // namespace orvanthal
