#include "platform/tasks/MainThread.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <vector>

#include "platform/base/Errors.h"

namespace engine {
namespace {

struct State {
    std::mutex mutex;
    std::condition_variable posted;
    std::vector<std::function<void()>> steps;
};

// Never destroyed: a worker may still post while the program ends.
State& state() {
    static State& instance = *new State;
    return instance;
}

}  // namespace

void MainThread::Post(std::function<void()> step) {
    {
        const std::lock_guard lock(state().mutex);
        state().steps.push_back(std::move(step));
    }
    state().posted.notify_one();
}

void MainThread::RunPosted() {
    std::vector<std::function<void()>> steps;
    {
        const std::lock_guard lock(state().mutex);
        steps.swap(state().steps);
    }
    for (auto& step : steps) {
        Errors::Guard([] { return "an answer from a worker"; }, step);
    }
}

void MainThread::WaitForPost(float seconds) {
    std::unique_lock lock(state().mutex);
    state().posted.wait_for(lock, std::chrono::duration<float>(seconds),
                            [] { return !state().steps.empty(); });
}

}  // namespace engine
