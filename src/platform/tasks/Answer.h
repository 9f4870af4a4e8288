#pragma once

#include <coroutine>
#include <memory>
#include <optional>
#include <utility>

namespace engine {

// A result that somebody gives later: a pressed button, a finished download, a closed advert. One task
// may await it; only the first Set counts. Main thread only.
template <class T>
class Answer {
public:
    void Set(T value) const {
        if (state->value) return;
        state->value.emplace(std::move(value));
        if (const auto waiter = std::exchange(state->waiter, nullptr)) waiter.resume();
    }
    bool IsSet() const { return state->value.has_value(); }

    bool await_ready() const noexcept { return IsSet(); }
    void await_suspend(std::coroutine_handle<> task) const noexcept { state->waiter = task; }
    T await_resume() const { return *state->value; }

private:
    struct State {
        std::optional<T> value;
        std::coroutine_handle<> waiter;
    };
    std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace engine
