#include "platform/base/Log.h"

#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <mutex>
#include <string>
#include <unordered_set>

namespace engine {
namespace {

struct State {
    std::recursive_mutex mutex;  // a listener may log itself
    Log::Listener listener;
    std::unordered_set<std::string> said;
    bool isQuiet = false;
};

// Never destroyed: workers may still log while the program ends.
State& state() {
    static State& instance = *new State;
    return instance;
}

const char* mark(Log::Level level) {
    switch (level) {
        case Log::Level::Info:
            return "";
        case Log::Level::Warning:
            return "warning: ";
        case Log::Level::Error:
            return "error: ";
    }
    return "";
}

}  // namespace

void Log::Write(Level level, std::string_view text) {
    State& s = state();
    const std::lock_guard lock(s.mutex);
    if (level != Level::Info || !s.isQuiet) {
        std::fprintf(stderr, "%s%.*s\n", mark(level), static_cast<int>(text.size()), text.data());
    }
    if (s.listener) s.listener(level, text);
}

void Log::ErrorOnce(std::string_view text) {
    State& s = state();
    const std::lock_guard lock(s.mutex);
    if (s.said.emplace(text).second) Error(text);
}

void Log::Secure() {
    // Each file gets the lowest free number: the three standard ones are taken when a higher one comes.
    int file = 0;
    while (file >= 0 && file <= STDERR_FILENO) file = ::open("/dev/null", O_RDWR);
    if (file > STDERR_FILENO) ::close(file);
    std::signal(SIGPIPE, SIG_IGN);
}

void Log::SetListener(Listener listener) {
    const std::lock_guard lock(state().mutex);
    state().listener = std::move(listener);
}

void Log::SetQuiet(bool quiet) {
    const std::lock_guard lock(state().mutex);
    state().isQuiet = quiet;
}

}  // namespace engine
