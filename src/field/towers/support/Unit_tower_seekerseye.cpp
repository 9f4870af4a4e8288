/*
 * Each update drops gone or dead enemies, opens or closes the eye to match what is left, and turns
 * it to the first in the list.
 */
#include "towers/support/Unit_tower_seekerseye.h"

#include "app/sound/Sound.h"
#include "battle/Battle.h"
#include "enemies/Enemy.h"
#include "platform/animation/Animator.h"
#include "towers/Shot.h"

namespace orvanthal {

void Unit_tower_seekerseye::update() {
    if (Battle::isPause) return;
    std::erase_if(enemies_targeted, [](const auto& enemy) { return !enemy || enemy->isDead; });
    Set_open(!enemies_targeted.empty());
    // Set_open has just made isLocked mean that the list isn't empty, so front() is valid from
    // here on.
    if (!isLocked) return;
    const engine::Vec2 gaze = enemies_targeted.front()->trHitbox->WorldPosition() - trPivot->WorldPosition();
    trPivot->SetWorldRotation(Shot::DegreesOf(gaze) - 90);
}

void Unit_tower_seekerseye::Set_open(bool isOpen) {
    if (isOpen == isLocked) return;
    isLocked = isOpen;
    anim->Play(isOpen ? "lock" : "close");
    if (isOpen) Sound::Playsfx("seeker_lock");
}

}  // namespace orvanthal
