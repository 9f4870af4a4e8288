#pragma once

#include <string>

#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// A button that goes on pressing itself while a finger rests on it.
class ButtonHold final : public engine::Component {
public:
    void OnPointerDown();
    void OnPointerUp();

    void awake() override;

    float delay_first = 0.3f;
    float delay_continue = 0.07f;
    int presses = 0;  // since the finger went down

private:
    engine::Task<> Repeat(int touch);
    void Press() { ++presses; }

    std::string type;
    bool isPressed = false;
    int touches = 0;  // tells the routine of an earlier touch that it is over

public:
    // --- Nothing in the game calls these. ---
    void Init(std::string t) { type = std::move(t); }
};

}  // namespace orvanthal
