#pragma once

#include <gtest/gtest.h>

#include "battle/BattleRun.h"

namespace orvanthal {

// The real game with the real tables, from its lobby on. An error in the game's log fails the test.
class BattleTest : public testing::Test, public BattleRun {
protected:
    void SetUp() override {
        ASSERT_TRUE(EnterLobby());
        engine::Log::SetListener([](engine::Log::Level level, std::string_view text) {
            if (level == engine::Log::Level::Error) ADD_FAILURE() << text;
        });
    }

    GameRun game;
};

}  // namespace orvanthal
