#pragma once

#include <stdexcept>

#include "platform/loop/Loop.h"
#include "platform/tasks/Task.h"

// Lets the game finish what it was asked for, and closes the rewards that it shows. A flow that doesn't end
// throws.
class Errand {
public:
    template <class Result>
    static Result Run(engine::Task<Result> task) {
        for (int frames = 0; !task.IsDone(); ++frames) {
            if (frames == patience) throw std::runtime_error("the game doesn't come to an end with a task");
            engine::Loop::Step(frame);
        }
        CloseRewards();
        return task.await_resume();
    }
    // The same after a press, whose task nobody hands out.
    static void Settle();

private:
    static void CloseRewards();

    static constexpr float frame = 1.0f / 60;
    static constexpr int patience = 60 * 60;
};
