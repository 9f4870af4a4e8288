#pragma once

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <string>

#include "platform/loop/Loop.h"
#include "platform/tasks/Task.h"

// Runs frames until the steps, a coroutine, are done.
template <class Steps>
void RunTask(Steps steps) {
    bool isDone = false;
    std::string error;
    const auto run = [&]() -> engine::Task<> {
        try {
            co_await steps();
        } catch (const std::exception& caught) {
            error = caught.what();
        }
        isDone = true;
    };
    run().Detach();
    for (int i = 0; i < 10000 && !isDone; ++i) engine::Loop::Step(0.02f);
    ASSERT_TRUE(isDone);
    ASSERT_EQ(error, "");
}

// The same in a process of its own, such as an earlier run of the game on this device.
template <class Steps>
void RunTaskApart(Steps steps) {
    const pid_t other = fork();
    if (other == 0) {
        RunTask(steps);
        _exit(testing::Test::HasFailure());
    }
    int status = -1;
    waitpid(other, &status, 0);
    ASSERT_EQ(status, 0);
}
