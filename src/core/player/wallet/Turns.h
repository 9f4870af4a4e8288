#pragma once

#include <coroutine>
#include <deque>
#include <utility>

#include "app/windows/BusyOverlay.h"
#include "platform/tasks/MainThread.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Lets tasks do something one after another, in the order in which they came:
//
//     const auto turn = co_await turns.Take();
//
// The next one goes on when the turn is gone. Taking a second turn inside one waits for ever.
class Turns {
public:
    class Turn {
    public:
        explicit Turn(Turns& turns) : owner(&turns) {}
        Turn(Turn&& o) noexcept : owner(std::exchange(o.owner, nullptr)) {}
        ~Turn() {
            if (owner) owner->GoOn();
        }

    private:
        Turns* owner;
    };

    struct Waiting {
        Turns& turns;

        bool await_ready() const noexcept { return !std::exchange(turns.isTaken, true); }
        void await_suspend(std::coroutine_handle<> task) const { turns.waiting.push_back(task); }
        Turn await_resume() const { return Turn(turns); }
    };
    Waiting Take() { return {*this}; }

    bool IsTaken() const { return isTaken; }

    // The same for what a player has begun: who must wait sees it, and begins nothing else.
    engine::Task<Turn> TakeSeen() {
        if (!isTaken) co_return co_await Take();
        const BusyOverlay overlay;
        co_return co_await Take();
    }

private:
    void GoOn() {
        if (waiting.empty()) {
            isTaken = false;
            return;
        }
        const auto next = waiting.front();
        waiting.pop_front();
        engine::MainThread::Post([next] { next.resume(); });
    }

    bool isTaken = false;
    std::deque<std::coroutine_handle<>> waiting;
};

}  // namespace orvanthal
