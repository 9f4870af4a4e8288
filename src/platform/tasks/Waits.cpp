#include "platform/tasks/Waits.h"

#include <vector>

#include "platform/scene/Component.h"
#include "platform/time/Clock.h"

namespace engine {
namespace {

// The pauses live in their tasks' own frames, which stay where they are until they are resumed.
// The list outlives the program's end: what still waits then is nobody's leak.
std::vector<Wait*>& waits = *new std::vector<Wait*>;

double now(Wait::Kind kind) { return kind == Wait::Kind::GameTime ? Clock::Now() : Clock::RealNow(); }

}  // namespace

Wait::Wait(Kind kind, float seconds) : kind(kind), due(now(kind) + static_cast<double>(seconds)) {}

Wait::Wait(Kind kind, float seconds, Component& owner) : Wait(kind, seconds) {
    isOwned = true;
    this->owner = owner;
    ownerStops = owner.stops;
}

void Wait::await_suspend(std::coroutine_handle<> task) {
    waiting = task;
    waits.push_back(this);
}

void Wait::await_resume() const {
    if (IsOwnerGone()) throw OwnerGone();
}

bool Wait::IsDue() const { return kind == Kind::Frame || now(kind) >= due || IsOwnerGone(); }

bool Wait::IsOwnerGone() const {
    return isOwned && (!owner || !owner->IsRunning() || owner->stops != ownerStops);
}

void Wait::ResumeDue() {
    // Tasks that begin to wait while others are resumed have their turn in the next frame.
    std::vector<Wait*> due;
    std::vector<Wait*> later;
    for (Wait* wait : waits) (wait->IsDue() ? due : later).push_back(wait);
    waits = std::move(later);
    for (Wait* wait : due) wait->waiting.resume();
}

}  // namespace engine
