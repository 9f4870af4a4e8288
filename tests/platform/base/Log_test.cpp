/*
 * Checks in a child process that log lines neither end up in a save file nor kill the game when
 * nobody reads them.
 */
#include "platform/base/Log.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>

#include "TemporaryFolder.h"

using namespace engine;

TEST(Log, StaysOutOfOtherFilesAndOutlivesItsReader) {
    const TemporaryFolder folder;
    const std::string file = (folder.path / "save").string();
    const auto play = [&] {
        for (const int closed : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) ::close(closed);
        // A new file gets the lowest free descriptor, so unless 0 to 2 are taken first, the save
        // would receive the log.
        Log::Secure();
        const int save = ::open(file.c_str(), O_WRONLY | O_CREAT, 0600);
        Log::Info("into nothing");
        int pipe[2];
        if (::pipe(pipe) != 0 || ::dup2(pipe[1], STDERR_FILENO) < 0) std::exit(2);
        ::close(pipe[0]);
        // By default, writing to a pipe without a reader ends the process with SIGPIPE.
        Log::Info("to nobody");
        std::exit(save > STDERR_FILENO && std::filesystem::file_size(file) == 0 ? 0 : 1);
    };
    EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}
