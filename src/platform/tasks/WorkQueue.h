#pragma once

#include <condition_variable>
#include <coroutine>
#include <deque>
#include <exception>
#include <functional>
#include <mutex>
#include <optional>
#include <thread>
#include <type_traits>
#include <vector>

#include "platform/tasks/MainThread.h"

namespace engine {

// Threads for what blocks: files, databases, packing. With one thread the steps run one after another,
// in order. `co_await queue.Run(step)` does the step there and goes on with its result on the main thread.
// Queues are made on the main thread and end with it, before the first static object that a step may use.
class WorkQueue {
public:
    explicit WorkQueue(int threadCount);
    ~WorkQueue();  // finishes the steps that were given to it

    // Name the step before: `const auto step = [=] {…}; co_await queue.Run(step);`
    template <class Step>
    auto Run(Step&& step) {
        static_assert(std::is_lvalue_reference_v<Step>,
                      "name the step first: g++ 12 destroys a lambda written inside co_await twice");
        return Work<std::remove_cvref_t<Step>>(*this, step);
    }

    // For work without an order of its own.
    static WorkQueue& Shared();
    // Steps of all queues that have not answered yet.
    static int InFlight();
    // From now on each step is done as soon as it is given, without any thread: what a play tool repeats has
    // the same order every time.
    static void WorkAtOnce();
    static bool IsAtOnce();
    // The program ends and waits for what was begun: long steps that nobody needs any more stop here.
    static bool IsProgramEnding();

private:
    struct Nothing {};
    struct ProgramEnd;

    template <class Step>
    struct Work {
        using Result = std::invoke_result_t<Step&>;
        using Stored = std::conditional_t<std::is_void_v<Result>, Nothing, Result>;

        Work(WorkQueue& queue, Step step) : queue(queue), step(std::move(step)) {}
        Work(const Work&) = delete;

        WorkQueue& queue;
        Step step;
        std::optional<Stored> result;
        std::exception_ptr error;

        bool await_ready() const noexcept { return false; }
        void await_suspend(std::coroutine_handle<> task) {
            queue.Add([this, task] {
                try {
                    if constexpr (std::is_void_v<Result>) {
                        step();
                    } else {
                        result.emplace(step());
                    }
                } catch (...) {
                    error = std::current_exception();
                }
                PostAnswer([task] { task.resume(); });
            });
        }
        Result await_resume() {
            if (error) std::rethrow_exception(error);
            if constexpr (!std::is_void_v<Result>) return std::move(*result);
        }
    };

    void Add(std::function<void()> step);
    static void PostAnswer(std::function<void()> answer);
    void RunThread();
    void End();

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::function<void()>> steps;
    bool isEnding = false;
    std::vector<std::thread> threads;
};

}  // namespace engine
