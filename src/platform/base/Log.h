#pragma once

#include <functional>
#include <string_view>

namespace engine {

// The engine's log: one line a message, to standard error and to whoever listens (the crash reporter,
// a test). Safe from every thread.
class Log {
public:
    enum class Level { Info, Warning, Error };
    using Listener = std::function<void(Level, std::string_view)>;

    static void Info(std::string_view text) { Write(Level::Info, text); }
    static void Warning(std::string_view text) { Write(Level::Warning, text); }
    static void Error(std::string_view text) { Write(Level::Error, text); }

    // Writes a message only once in a run: for faults that would repeat with every frame or look-up.
    static void ErrorOnce(std::string_view text);

    // Called for each message on the thread that wrote it. An empty function ends it.
    static void SetListener(Listener listener);

    // Quiet runs (tests, benchmarks) print warnings and errors only.
    static void SetQuiet(bool quiet);

    // Called first in the program, which may have been started without a standard error or may lose its
    // reader: otherwise the log would go into the next file that is opened, or end the game.
    static void Secure();

private:
    static void Write(Level level, std::string_view text);
};

}  // namespace engine
