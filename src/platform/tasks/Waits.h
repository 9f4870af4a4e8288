#pragma once

#include <coroutine>
#include <exception>

#include "platform/scene/Ref.h"

namespace engine {

class Component;

// Ends the routine of a component that is gone. Nobody needs to catch it.
struct OwnerGone : std::exception {
    const char* what() const noexcept override { return "the component of this routine is gone"; }
};

// A pause of a task, counted in frames, game time or real time.
class Wait {
public:
    enum class Kind { Frame, GameTime, RealTime };

    Wait(Kind kind, float seconds);
    // A pause that ends with its component: see Component::NextFrame.
    Wait(Kind kind, float seconds, Component& owner);
    Wait(const Wait&) = delete;

    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> task);
    void await_resume() const;

    // Resumes the tasks whose pause is over, in the order in which they began to wait. Called by the
    // loop once a frame.
    static void ResumeDue();

private:
    bool IsDue() const;
    bool IsOwnerGone() const;

    Kind kind;
    double due;
    bool isOwned = false;
    Ref<Component> owner;
    int ownerStops = 0;  // pools switch an object off and on again within one frame
    std::coroutine_handle<> waiting;
};

// Until the next frame.
inline Wait NextFrame() { return {Wait::Kind::Frame, 0}; }
// Game time: stands still while the clock's scale is 0.
inline Wait WaitSeconds(float seconds) { return {Wait::Kind::GameTime, seconds}; }
// Real time: goes on in a pause.
inline Wait WaitRealSeconds(float seconds) { return {Wait::Kind::RealTime, seconds}; }

}  // namespace engine
