#include "platform/tasks/WorkQueue.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <atomic>
#include <cstdlib>

#include "platform/loop/Loop.h"
#include "platform/tasks/Task.h"

using namespace engine;

namespace {

void sleepMilliseconds(int count) { std::this_thread::sleep_for(std::chrono::milliseconds(count)); }

// As a step makes it at its first need: after the queue, and so destroyed before it.
struct Table {
    ~Table() { isThere = false; }
    static inline std::atomic<bool> isThere = true;
};

Task<> useTable() {
    const auto step = [] {
        static const Table table;
        sleepMilliseconds(200);
        if (!Table::isThere) ::_exit(1);
    };
    co_await WorkQueue::Shared().Run(step);
}

}  // namespace

TEST(WorkQueue, EndsBeforeWhatItsStepsUse) {
    const auto endProgramMeanwhile = [] {
        useTable().Detach();
        sleepMilliseconds(50);
        std::exit(0);
    };
    EXPECT_EXIT(endProgramMeanwhile(), testing::ExitedWithCode(0), "");
}

// Played games are the same on a busy machine, where a chain of answers takes longer than a frame.
TEST(WorkQueue, EndsInOneFrameWhatIsWorkedAtOnce) {
    WorkQueue::WorkAtOnce();
    int answers = 0;
    const auto answer = [&]() -> Task<> {
        const auto step = [] { sleepMilliseconds(20); };
        for (; answers < 3; ++answers) co_await WorkQueue::Shared().Run(step);
    };
    const Task<> chain = answer();
    Loop::Step(1.0f / 60);
    EXPECT_EQ(answers, 3);
}
