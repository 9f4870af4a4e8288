#include "platform/base/Errors.h"

#include "platform/base/Log.h"

namespace engine {
namespace {

Errors::Listener& listener() {
    static Errors::Listener& instance = *new Errors::Listener;
    return instance;
}

}  // namespace

std::string Errors::Text(std::exception_ptr error) noexcept {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown error";
    }
}

void Errors::Report(std::string_view where, std::exception_ptr error) noexcept {
    try {
        const std::string text = "in " + std::string(where) + ": " + Text(error);
        Log::Error(text);
        if (listener()) listener()(text);
    } catch (...) {
        // Reporting is best effort: there is nobody left to tell.
    }
}

void Errors::SetListener(Listener newListener) { listener() = std::move(newListener); }

}  // namespace engine
