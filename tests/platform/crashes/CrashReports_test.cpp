/*
 * Lets a game die in a child process, and tasks fail in this one, and then reads the reports from
 * the data folder. Each way has to carry the user, the key and the log line that prepare set
 * before the fault.
 */
#include "platform/crashes/CrashReports.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/files/Files.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"

using namespace engine;

namespace {

// All reports of a data folder in one text.
std::string reportsIn(const std::filesystem::path& data) {
    std::string text;
    const auto folder = data / "hosted" / "crashes";
    // A missing folder counts as no reports, so the test fails with a readable message and not
    // with an exception.
    if (!std::filesystem::exists(folder)) return text;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) text += *Files::Read(entry.path());
    return text;
}

void prepare(const std::filesystem::path& data) {
    Files::SetDataFolder(data);
    CrashReports::ReportUncaught();
    CrashReports::SetUserId("uid-7");
    CrashReports::SetKey("stage", "12");
    CrashReports::Log("the gate opens");
}

void expectAll(const std::string& report) {
    for (const char* part : {"user: uid-7", "stage: 12", "the gate opens"}) {
        EXPECT_NE(report.find(part), std::string::npos) << part << " is missing in:\n" << report;
    }
}

}  // namespace

TEST(CrashReports, ACrashLeavesAReport) {
    const TemporaryFolder folder;
    // Only the child prepares the reports and aborts; the test itself lives on to read what is
    // left.
    const pid_t game = ::fork();
    if (game == 0) {
        prepare(folder.path);
        std::abort();
    }
    int status = 0;
    ::waitpid(game, &status, 0);
    // Writing the report must not swallow the signal: the process still has to die by it and not
    // exit normally.
    EXPECT_TRUE(WIFSIGNALED(status));
    expectAll(reportsIn(folder.path));
}

TEST(CrashReports, UncaughtErrorsAndNonFatalOnesAreReported) {
    const TemporaryFolder folder;
    prepare(folder.path);
    const auto fail = []() -> Task<> {
        co_await NextFrame();
        throw std::runtime_error("the tower leans");
    };
    // Nobody awaits the task, so its error has no caller to reach and counts as uncaught.
    fail().Detach();
    CrashReports::RecordNonFatal("a page was slow");
    for (int frame = 0; frame < 50; ++frame) fail().Detach();  // must not push the others out
    RunTask([]() -> Task<> {
        // The tasks throw a frame later, so at first nothing may be in flight yet. The pause lets
        // them fail before the loop waits for their reports.
        co_await WaitRealSeconds(0.1f);
        while (WorkQueue::InFlight() > 0) co_await NextFrame();
    });
    const std::string reports = reportsIn(folder.path);
    expectAll(reports);
    EXPECT_NE(reports.find("the tower leans"), std::string::npos);
    EXPECT_NE(reports.find("a page was slow"), std::string::npos);
}
