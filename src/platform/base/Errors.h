#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

// Where exceptions end that nobody caught: each is logged with the place it came from and handed to the
// crash reporter, and the game goes on.
class Errors {
public:
    using Listener = std::function<void(const std::string& text)>;

    static void Report(std::string_view where, std::exception_ptr error) noexcept;
    static void SetListener(Listener listener);

    // The message of an exception of any kind.
    static std::string Text(std::exception_ptr error) noexcept;

    // Runs a step whose failure must not reach its neighbours.
    template <class Where, class Step>
    static void Guard(const Where& where, Step&& step) noexcept {
        try {
            step();
        } catch (...) {
            Report(where(), std::current_exception());
        }
    }
};

}  // namespace engine
