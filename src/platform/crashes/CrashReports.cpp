#include "platform/crashes/CrashReports.h"

#include <execinfo.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstring>
#include <map>
#include <set>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/tasks/Task.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/WorldTime.h"

// The embedded reporter keeps its reports as text files in hosted/crashes of the data folder.
namespace engine {
namespace {

constexpr size_t mostReports = 20;

// A text that a crash handler can still read: it needs no memory and no locks.
template <size_t size>
struct FixedText {
    char text[size];
    size_t length = 0;

    void Set(std::string_view newText) {
        length = std::min(newText.size(), size);
        std::memcpy(text, newText.data(), length);
    }
    // When it is full, the older half goes.
    void Append(std::string_view more) {
        more = more.substr(0, size / 2);
        if (length + more.size() > size) {
            const size_t kept = std::min(length, size / 2);
            std::memmove(text, text + length - kept, kept);
            length = kept;
        }
        std::memcpy(text + length, more.data(), more.size());
        length += more.size();
    }
    std::string_view View() const { return {text, length}; }
};

std::map<std::string, std::string> keys;
FixedText<4096> about;      // version, user, keys
FixedText<16384> logLines;  // the latest ones
FixedText<512> crashFile;   // where a crash would be written; ends with a zero

void describe() {
    std::string text = "version: " + Device::AppVersion() + "\nsystem: " + Device::System() + "\n";
    for (const auto& [name, value] : keys) text += name + ": " + value + "\n";
    about.Set(text);
}

std::filesystem::path folder() { return Hosted::DataFolder() / "crashes"; }

std::string newName(const char* kind) {
    static int number = 0;
    const auto now = std::chrono::system_clock::to_time_t(WorldTime::Now());
    return std::to_string(now) + "_" + std::to_string(++number) + "_" + kind + ".txt";
}

void removeOldest(const std::filesystem::path& in) {
    std::vector<std::filesystem::path> reports;
    for (const auto& entry : std::filesystem::directory_iterator(in)) reports.push_back(entry.path());
    std::sort(reports.begin(), reports.end());
    for (size_t i = 0; i + mostReports < reports.size(); ++i) Files::Delete(reports[i]);
}

// Its own, so that no report is removed while it is being written.
WorkQueue& thread() {
    static WorkQueue queue(1);
    return queue;
}

Task<> write(const char* kind, std::string text) {
    // An error that comes again with every frame would keep the disk busy and push all other reports out.
    static std::set<std::string> reported;
    if (reported.size() == mostReports || !reported.insert(text).second) co_return;
    text += "\n\n" + std::string(about.View()) + "\n" + std::string(logLines.View());
    const auto work = [text, in = folder(), name = newName(kind)] {
        Files::Write(in / name, text);
        removeOldest(in);
    };
    try {
        co_await thread().Run(work);
    } catch (const std::exception& error) {
        Log::Warning(std::string("a crash report was lost: ") + error.what());
    }
}

void writeAll(int file, std::string_view text) {
    while (!text.empty()) {
        const ssize_t written = ::write(file, text.data(), text.size());
        if (written <= 0) return;
        text.remove_prefix(static_cast<size_t>(written));
    }
}

// Only calls that are allowed in a broken process.
void onCrash(int signal) {
    const int file = ::open(crashFile.text, O_WRONLY | O_CREAT | O_CLOEXEC, 0600);
    if (file >= 0) {
        writeAll(file, "the game crashed:\n");
        void* places[64];
        backtrace_symbols_fd(places, backtrace(places, 64), file);
        writeAll(file, about.View());
        writeAll(file, logLines.View());
        ::close(file);
    }
    std::signal(signal, SIG_DFL);
    std::raise(signal);
}

// Endless recursion leaves no room on the main thread's.
void giveHandlerOwnStack() {
    static char room[256 * 1024];
    stack_t stack{};
    ::sigaltstack(nullptr, &stack);
    if (!(stack.ss_flags & SS_DISABLE)) return;  // a sanitizer has made one
    stack = {};
    stack.ss_sp = room;
    stack.ss_size = sizeof room;
    ::sigaltstack(&stack, nullptr);
}

void catchCrashes() {
    void* warmUp[1];
    backtrace(warmUp, 1);     // loads what it needs now: a broken process can't
    std::error_code ignored;  // the game can do without reports
    std::filesystem::create_directories(folder(), ignored);
    crashFile.Set((folder() / newName("crash")).string() + '\0');
    giveHandlerOwnStack();
    struct sigaction report{};
    report.sa_handler = onCrash;
    report.sa_flags = SA_ONSTACK;
    for (const int signal : {SIGSEGV, SIGBUS, SIGILL, SIGFPE, SIGABRT}) {
        // Sanitizers and debuggers keep their own handlers.
        struct sigaction old{};
        ::sigaction(signal, nullptr, &old);
        if (old.sa_handler == SIG_DFL) ::sigaction(signal, &report, nullptr);
    }
}

}  // namespace

void CrashReports::Log(std::string_view line) { logLines.Append(std::string(line) + "\n"); }

void CrashReports::SetKey(const std::string& name, const std::string& value) {
    keys[name] = value;
    describe();
}

void CrashReports::SetUserId(const std::string& id) { SetKey("user", id); }

void CrashReports::RecordNonFatal(const std::string& text) { write("nonfatal", text).Detach(); }

void CrashReports::ReportUncaught() {
    describe();
    Errors::SetListener([](const std::string& text) { write("fatal", text).Detach(); });
    catchCrashes();
}

}  // namespace engine
