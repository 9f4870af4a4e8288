/*
 * Plays the prologue from the agreement dialog to its end and checks what follows: the first
 * battle with its hint, or the lobby if the battle is refused. SetUp brings each test to the
 * running prologue, and Watch presses through it and waits until it is gone.
 */
#include "progress/tutorial/Prolog.h"

#include <gtest/gtest.h>

#include "platform/time/Clock.h"
#include "player/store/userData.h"
#include "progress/tutorial/Tutorial.h"
#include "start/GameRun.h"

namespace orvanthal {
namespace {

class PrologTest : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(GameRun::UntilShown("dialog_agreement"));
        engine::Scene::Get("dialog_agreement").Get<engine::Button>("layout/btns/btn_start").Press();
        ASSERT_TRUE(GameRun::Until([] { return Prolog::isShow() && states::isPlay; }));
    }
    static void Watch(int presses) {
        for (int press = 0; press < presses; ++press) Prolog::Press_next();
        // The presses alone don't mark it as watched; that comes with its end.
        EXPECT_FALSE(userData::Get_isWatchedProlog());
        ASSERT_TRUE(GameRun::Until([] { return !Prolog::isShow(); }));
        GameRun::Pass(0.5f);
        EXPECT_TRUE(userData::Get_isWatchedProlog());
    }

    GameRun game;
};

TEST_F(PrologTest, AHastyPlayerGetsTheFirstBattleAndItsFirstHint) {
    // Four presses more than the other tests need, which must not disturb the start of the battle.
    Watch(9);
    EXPECT_TRUE(states::isIngamePlay);
    EXPECT_TRUE(Tutorial::isProgress);
    EXPECT_EQ(Tutorial::selected_topic_id, 1);
    EXPECT_FLOAT_EQ(engine::Clock::Scale(), 0.1f);
    Prolog::Show();
    EXPECT_FALSE(Prolog::isShow());
}

TEST_F(PrologTest, TheLobbyKeepsItsSpeedWhenTheBattleIsRefused) {
    // With -1 in its first place the deck can't start a battle.
    userData::Set_towerUniqueId_toCurrentDeck(0, -1);
    Watch(5);
    EXPECT_FALSE(states::isIngamePlay);
    EXPECT_EQ(engine::Clock::Scale(), 1);
}

TEST_F(PrologTest, ASecondShowingBeginsAtTheFirstPage) {
    userData::Set_towerUniqueId_toCurrentDeck(0, -1);
    Watch(5);
    // Without this Show would do nothing, as for any player who has watched it.
    userData::SetValue("watched_prolog", 0);
    Prolog::Show();
    Watch(5);
}

}  // namespace
}  // namespace orvanthal
