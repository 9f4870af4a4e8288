/*
 * Counts one press as the finger goes down, then leaves the rest to a detached routine that
 * presses again after delay_first and from then on every delay_continue.
 */
#include "app/widgets/ButtonHold.h"

#include "platform/scene/Node.h"
#include "platform/ui/PointerArea.h"

namespace orvanthal {

void ButtonHold::awake() {
    auto& area = GetNode().GetOrAdd<engine::PointerArea>();
    const engine::Ref<ButtonHold> self(this);  // the area stays when this component is taken off
    area.onDown = [self](engine::Vec2) {
        if (self) self->OnPointerDown();
    };
    area.onUp = [self](engine::Vec2) {
        if (self) self->OnPointerUp();
    };
}

void ButtonHold::OnPointerDown() {
    presses = 0;
    isPressed = true;
    Press();
    Repeat(++touches).Detach();
}

void ButtonHold::OnPointerUp() { isPressed = false; }

engine::Task<> ButtonHold::Repeat(int touch) {
    co_await WaitSeconds(delay_first);
    // A second touch within delay_first sets isPressed again while the first routine still waits.
    // Its number is then behind touches, so it ends and just the newest goes on.
    while (isPressed && touch == touches) {
        Press();
        co_await WaitSeconds(delay_continue);
    }
}

}  // namespace orvanthal
