#pragma once

#include <gtest/gtest.h>

#include "start/GameRun.h"

// A new guest in the lobby.
class GuestSession : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(run.Consent());
        ASSERT_TRUE(run.Until([] { return orvanthal::states::isPlay; }));
        ASSERT_TRUE(run.BeginDay());
    }

    GameRun run;
};
