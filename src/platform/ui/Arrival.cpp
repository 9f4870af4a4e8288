#include "platform/ui/Arrival.h"

#include <algorithm>

#include "platform/input/Input.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"

namespace engine {

void Arrival::Begin(Node& window) {
    auto& arrival = window.GetOrAdd<Arrival>();
    arrival.SetEnabled(false);
    arrival.SetEnabled(true);
}

bool Arrival::IsUnderWay(const Node* node) {
    for (; node; node = node->Parent()) {
        if (const auto* arrival = node->Find<Arrival>(); arrival && arrival->IsRunning()) return true;
    }
    return false;
}

Node* Arrival::WindowOf(Node& node) {
    Node* window = &node;
    while (window && !window->Find<Arrival>()) window = window->Parent();
    return window;
}

void Arrival::onEnable() {
    frames = 0;
    shown = untouched = 0;
}

void Arrival::update() {
    constexpr float comingUp = 0.32f;  // as long as the animation "window"
    constexpr float moment = 0.15f;    // longer than a finger is up between hasty taps
    // Making the window takes its time, which the next frame tells of: nobody has seen it in that time.
    constexpr float usualFrame = 1.0f / 60;
    const float seconds = ++frames > 2 ? Clock::RealDelta() : std::min(Clock::RealDelta(), usualFrame);
    // A finger that merely rests on the screen keeps nobody waiting.
    const bool isTouched = std::ranges::any_of(Input::Touches(), [](const Input::Touch& touch) {
        return touch.phase == Input::Phase::Down || touch.HasLeft();
    });
    shown += seconds;
    untouched = isTouched ? 0 : untouched + seconds;
    if (shown >= comingUp && untouched >= moment) SetEnabled(false);
}

}  // namespace engine
