#include "battle/fx/AnimTrigger.h"

#include "platform/animation/Animator.h"

namespace orvanthal {

void AnimTrigger::Set_idle() {
    engine::Animator& anim = GetNode().Get<engine::Animator>();
    anim.SetWhole("stateId", 0);
    anim.Play("idle");
}

}  // namespace orvanthal
