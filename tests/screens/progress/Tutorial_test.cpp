/*
 * Checks when a tutorial topic is shown, refused or completed, and what it does to the speed of
 * the game. A test first makes topics open again with Forget, then calls Show, presses through the
 * box and reads the words, the progress and the clock. Only one topic runs at a time; in battle a
 * hint may first let the camera glide to its target.
 */
#include "progress/tutorial/Tutorial.h"

#include <vector>

#include "account/settings/Setting.h"
#include "app/state/Ingame.h"
#include "battle/BattleTest.h"
#include "battle/camera/ScreenZoom.h"
#include "platform/time/Clock.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

class TutorialTest : public BattleTest {
protected:
    // Show passes over a completed topic, so a test has to take its topics off the list first.
    static void Forget(std::initializer_list<int> topics) {
        for (const int topic : topics) std::erase(userData::completed_tutorial_topics, topic);
    }
    static bool BoxShows() { return GameRun::Shows("dialog_tutorial/box_bottom"); }
    static std::string Words() {
        return engine::Scene::Get("dialog_tutorial").Get<engine::Text>("box_bottom/layout/t").GetText();
    }
    static void Press() {
        engine::Scene::Get("dialog_tutorial").Get<engine::Button>("box_bottom/layout/btn").Press();
    }
    // Lets half a second pass before it reads, so each call also moves the game on.
    static float Speed() {
        GameRun::Pass(0.5f);
        return engine::Clock::Scale();
    }
};

TEST_F(TutorialTest, ATopicGoesStepByStepAndComesOnce) {
    Forget({59, 50, 33});
    Tutorial::Show(59);
    EXPECT_TRUE(Words().starts_with("These are your <color=#FFB324>parts</color>.")) << Words();
    Tutorial::Show(33);  // dropped
    // Going back must neither close the box nor skip a step: the next press still leads to the
    // second step.
    GameRun::Back();
    Press();
    EXPECT_TRUE(Words().starts_with("Tap a <color=#FFB324>part</color> to")) << Words();
    EXPECT_FALSE(Tutorial::IsComplete(59));
    Press();
    EXPECT_TRUE(Tutorial::IsComplete(59));
    EXPECT_FALSE(Tutorial::IsComplete(50));
    EXPECT_FALSE(Tutorial::IsComplete(33));
    Tutorial::Show(59);
    EXPECT_FALSE(BoxShows());
}

TEST_F(TutorialTest, ARefusedTopicLeavesTheWayFree) {
    Forget({10, 20, 100, 170, 200});
    // The last three have just been forgotten, so it isn't their completion that keeps them away.
    for (const int topic : {-1, 9999, 10, 20, 170}) {
        Tutorial::Show(topic);
        EXPECT_FALSE(Tutorial::isProgress || BoxShows()) << topic;
    }
    Setting::Show();
    for (const int topic : {200, 170}) Tutorial::Show(topic);
    EXPECT_FALSE(Tutorial::isProgress);
    // Behind the open settings topic 200 counts as done although it was never in progress.
    EXPECT_TRUE(Tutorial::IsComplete(200));
}

TEST_F(TutorialTest, AFocusWithoutTargetShowsTheStepAtOnce) {
    Forget({30, 110});
    for (const int topic : {30, 110}) {
        Tutorial::Show(topic);
        EXPECT_TRUE(BoxShows()) << topic;
        EXPECT_EQ(Speed(), 1);
        Press();
    }
}

TEST_F(TutorialTest, AHintSlowsTheBattleAndGivesTheChosenSpeedBack) {
    BeginWithoutCards();
    // Chosen before the hint, so that giving back the plain speed of 1 would be noticed.
    Ingame::Set_2x();
    Forget({110});
    Tutorial::Show(110);
    EXPECT_FALSE(BoxShows());
    ASSERT_TRUE(GameRun::Until(BoxShows));
    EXPECT_FLOAT_EQ(Speed(), 0.1f);
    Press();
    EXPECT_EQ(Speed(), 2);
}

TEST_F(TutorialTest, AHintThatIsHiddenDuringItsGlideNeverComes) {
    BeginWithoutCards();
    Forget({110});
    Tutorial::Show(110);
    Tutorial::Hide();
    // Waits for the end of the glide, the moment at which the box would have come.
    ASSERT_TRUE(GameRun::Until([] { return !Battle::screenZoom->isFocusing; }));
    EXPECT_FALSE(GameRun::Shows("dialog_tutorial") || Tutorial::IsComplete(110));
    EXPECT_EQ(Speed(), 1);
}

TEST_F(TutorialTest, AHintAndAWindowOfTheBattleNeverPileUp) {
    BeginWithoutCards();
    Forget({23});
    Battle::Press_stageInfo();
    Tutorial::Show(23);
    EXPECT_FALSE(Tutorial::isProgress);
    GameRun::Back();
    Tutorial::Show(23);
    // With the hint up, going back neither closes it nor opens the settings.
    GameRun::Back();
    EXPECT_TRUE(BoxShows());
    EXPECT_FALSE(Setting::isShow());
    EXPECT_FLOAT_EQ(Speed(), 0.1f);
}

TEST_F(TutorialTest, TheGameStandsStillBehindTheDraftsHint) {
    BeginWithoutCards();
    Forget({4});
    Battle_cardSelect::Show_cards("random");
    ASSERT_TRUE(BoxShows());
    EXPECT_EQ(Speed(), 0);
    Press();
    // The draft has stopped the clock itself, so the end of the hint must not start it; only Hide
    // does.
    EXPECT_EQ(Speed(), 0);
    Battle_cardSelect::Hide();
    EXPECT_EQ(Speed(), 1);
}

}  // namespace
}  // namespace orvanthal
