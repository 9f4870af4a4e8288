#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <utility>

namespace engine {

// Logs an error that ended a flow nobody waits for, and hands it to the error listener (crash reports).
void ReportUnawaited(std::exception_ptr error) noexcept;

namespace detail {

struct PromiseBase {
    std::coroutine_handle<> waiting;  // who awaits this task
    std::exception_ptr error;
    bool isDetached = false;

    struct Final {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> done) noexcept {
            PromiseBase& promise = done.promise();
            if (promise.waiting) return promise.waiting;
            if (promise.isDetached) {
                if (promise.error) ReportUnawaited(promise.error);
                done.destroy();
            }
            return std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };

    std::suspend_never initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }
};

template <class T>
struct Promise : PromiseBase {
    std::optional<T> value;
    template <class U>
    void return_value(U&& result) {
        value.emplace(std::forward<U>(result));
    }
    T Take() {
        if (error) std::rethrow_exception(std::exchange(error, nullptr));
        return std::move(*value);
    }
};

template <>
struct Promise<void> : PromiseBase {
    void return_void() {}
    void Take() {
        if (error) std::rethrow_exception(std::exchange(error, nullptr));
    }
};

}  // namespace detail

// Awaited work on the main thread. A task starts at once in its caller's turn, runs to its first real
// wait, and resumes in the frame loop. Await it for its result, or Detach it to let it run on its own:
// an error that nobody awaits is logged, reported, and ends only that flow.
//
// After every wait the world may have changed: look again at your window before you touch it.
// Two things that g++ 12 gets wrong (tests/tools/test_coroutines.py looks for them):
// - a co_await inside the condition of an `if` or a loop crashes when the task resumes: name its result;
// - a lambda with captures or a braced list written inside `co_await f(…)` is destroyed twice: name it.
template <class T = void>
class [[nodiscard]] Task {
public:
    struct promise_type : detail::Promise<T> {
        Task get_return_object() { return Task(std::coroutine_handle<promise_type>::from_promise(*this)); }
    };

    Task(Task&& o) noexcept : handle(std::exchange(o.handle, nullptr)) {}
    Task& operator=(Task&& o) noexcept {
        std::swap(handle, o.handle);
        return *this;
    }
    ~Task() { Detach(); }

    // Lets the task run on without anybody waiting for it.
    void Detach() {
        if (!handle) return;
        const auto running = std::exchange(handle, nullptr);
        if (!running.done()) {
            running.promise().isDetached = true;
            return;
        }
        if (running.promise().error) ReportUnawaited(running.promise().error);
        running.destroy();
    }

    bool IsDone() const { return !handle || handle.done(); }

    // A finished task does not yield: its waiter goes on in the same turn.
    bool await_ready() const noexcept { return handle.done(); }
    void await_suspend(std::coroutine_handle<> waiter) noexcept { handle.promise().waiting = waiter; }
    T await_resume() {
        struct Free {
            std::coroutine_handle<promise_type> done;
            ~Free() { done.destroy(); }
        } free{std::exchange(handle, nullptr)};
        return free.done.promise().Take();
    }

private:
    explicit Task(std::coroutine_handle<promise_type> running) : handle(running) {}
    std::coroutine_handle<promise_type> handle;
};

}  // namespace engine
