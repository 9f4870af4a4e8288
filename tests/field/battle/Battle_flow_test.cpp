/*
 * Drives whole battles through begin, end and result window, and checks what each way of ending
 * leaves in the player's data and in the next battle. The battle's state is static, so it outlives
 * a single battle; several tests dirty it on purpose and then begin again. Most tests set the
 * battle timer by hand instead of playing, end the battle by a direct call, and leave the result
 * window before they read the totals.
 */
#include "battle/Battle.h"

#include "account/settings/Setting.h"
#include "battle/BattleTest.h"
#include "battle/Battle_skills.h"
#include "battle/Battle_towerPoint.h"
#include "battle/hud/TimerBattle.h"
#include "battle/map/Map.h"
#include "battle/windows/Dialog_infoSkills_ingame.h"
#include "enemies/abilities/Enemy_heal.h"
#include "platform/analytics/AnalyticsServer.h"
#include "platform/animation/Animator.h"
#include "platform/time/Clock.h"
#include "platform/ui/Button.h"
#include "player/persistence/UniqueIds.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

class BattleFlow : public BattleTest {
protected:
    // The timer is set last, once the battle runs, so a battle of any length can be ended at once
    // without playing it.
    static void BeginLasting(const std::string& map_type, float seconds) {
        BeginWithoutCards(map_type);
        Build(10, {0, 0});
        Battle::timer_battle->timer = seconds;
    }
    // A pip that is still playing "add" counts as lit, so the count is right immediately after
    // points are gained, with no time passed.
    static int LitPips() {
        int lit = 0;
        for (int i = 0; i < Battle::tower_point_max; ++i) {
            const auto& pip = v::trHud_ingame().Get<engine::Animator>("top/towerPoint/" + std::to_string(i));
            lit += pip.State() == "stand" || pip.State() == "add";
        }
        return lit;
    }
};

TEST_F(BattleFlow, OnlyTheFirstEndCountsAndLeavesNothingOpen) {
    BeginLasting("tiny", 10);
    Dialog_infoSkills_ingame::Show();
    Battle::isFloating = true;
    // Three ends in a row: the first one adds the battle to the count, and the defeat and the
    // second victory after it must add nothing, hence one battle and no failure below.
    Battle::Clear();
    Battle::Defeat();
    Battle::Clear();
    ASSERT_TRUE(LeaveResult());
    GameRun::Pass(1);
    EXPECT_EQ(userData::count_battle(), 1);
    EXPECT_EQ(userData::count_battle_fail(), 0);
    EXPECT_EQ(userData::Get_cleared_stage_id("tiny"), 0);
    EXPECT_FALSE(Dialog_infoSkills_ingame::isShow());
    EXPECT_FALSE(Battle::isFloating);
    EXPECT_FLOAT_EQ(engine::Clock::Scale(), 1);
}

TEST_F(BattleFlow, TheLateEndOfABattleSparesTheNextOne) {
    for (const auto end : {Battle::Defeat, Battle::Clear}) {
        BeginLasting("tiny", 10);
        const int fought = userData::count_battle();
        // No time passes between this end and the next Begin, so whatever the ended battle still
        // has to do falls into the three seconds of the new one.
        end();
        Begin("tiny", 1);
        Battle_cardSelect::Hide();
        GameRun::Pass(3);
        EXPECT_EQ(userData::count_battle(), fought + 1);
        EXPECT_TRUE(states::isIngamePlay && Map::objMap && Battle_skills::isActive);
        EXPECT_FALSE(Battle::isStartedWave);
        Battle::Process_giveup();
    }
}

TEST_F(BattleFlow, NothingOfABattleGoesOnInTheNext) {
    BeginLasting("tiny", 10);
    Battle::countChangeCards_ad = 3;
    Battle::tower_point_exp = 5;
    Battle::count_remove_card = 0;
    Enemy_heal::damaged_count[1] = 2;
    Battle::Process_giveup();
    EXPECT_TRUE(Enemy_heal::damaged_count.empty());
    Enemy_heal::damaged_count[1] = 2;  // by a shot that was still in the air
    // Moves the id counter on, so that the 1 expected below can come only from a counter that
    // starts again with the battle.
    UniqueIds::newId();
    BeginWithoutCards("tiny");
    EXPECT_TRUE(Enemy_heal::damaged_count.empty());
    EXPECT_EQ(UniqueIds::newId(), 1);
    EXPECT_EQ(Battle::countChangeCards_ad, 0);
    EXPECT_EQ(Battle::tower_point_exp, 0);
    EXPECT_EQ(Battle::count_remove_card, 3);
}

TEST_F(BattleFlow, AnEndlessRunKeepsTheBestTimeUnlessItIsGivenUp) {
    // The rows build on each other. The record keeps whole seconds, 40 from 40.5, and changes only
    // for a longer run. The tower's seconds add up: 40, then 40 + 30 = 70, nothing for the run
    // given up, then 70 + 80 = 150.
    const struct {
        float seconds;
        void (*end)();
        int record, towerSeconds;
    } runs[] = {
        {40.5f, Battle::Defeat, 40, 40},
        {30, Battle::Defeat, 40, 70},
        {90, Battle::Process_giveup, 40, 70},
        {80, Battle::Clear, 80, 150},  // it has outlasted the last wave
    };
    for (const auto& run : runs) {
        BeginLasting("infinite", run.seconds);
        run.end();
        ASSERT_TRUE(LeaveResult());
        EXPECT_EQ(userData::Get_record("infinite"), run.record);
        EXPECT_EQ(userData::Get_usedTime_tower(0), run.towerSeconds);
    }
    // Four runs were begun, but the one given up doesn't count.
    EXPECT_EQ(userData::count_battle(), 3);
}

TEST_F(BattleFlow, IsReportedUnderTheStageThatWasFought) {
    // Stages count from 0 and the events from 1, so stage 2 reports "stage_end_3". The endless map
    // is the exception and reports 0.
    const struct {
        const char* map;
        int stage;
        const char* event;
    } victories[] = {
        {"tiny", 2, "stage_end_3"},
        {"tiny", 13, "stage_end_14"},          // for the first time: the map moves on to the next one
        {"challenge_part", 7, "stage_end_8"},  // comes back with another one
        {"infinite", 0, "stage_end_0"},
    };
    userData::Set_cleared_stage_id("tiny", 12);
    for (const auto& each : victories) {
        BeginWithoutCards(each.map, each.stage);
        Battle::Clear();
        ASSERT_TRUE(LeaveResult());
        const auto& events = engine::AnalyticsServer::Latest();
        const auto isEnd = [](const auto& event) { return event.name.starts_with("stage_end_"); };
        // Searches from the back, because the list may still hold the ends reported by earlier
        // rows.
        const auto end = std::find_if(events.rbegin(), events.rend(), isEnd);
        ASSERT_NE(end, events.rend());
        EXPECT_EQ(end->name, each.event);
    }
}

TEST_F(BattleFlow, TheClockFollowsTheSpeedAndStandsBehindTheSettings) {
    // Lets 0.4 seconds go by before measuring, so that a change of speed has taken hold. Pass
    // counts real seconds, so the result is the speed itself.
    const auto gameSecondsInOne = [] {
        GameRun::Pass(0.4f);
        const float before = Battle::timer_battle->timer;
        GameRun::Pass(1);
        return Battle::timer_battle->timer - before;
    };
    const auto pressSpeed = [] {
        engine::Node& button = v::trHud_ingame().Get("top/btns_timespeed/btn_speed");
        EXPECT_TRUE(button.IsActiveInScene());
        button.Get<engine::Button>().Press();
    };
    iap::isPurchased_speed3x = true;
    for (const char* battle : {"first", "next"}) {
        SCOPED_TRACE(battle);
        BeginLasting("tiny", 0);
        EXPECT_NEAR(gameSecondsInOne(), 1, 0.1f);
        // Each press moves on from 1 to 2, 3 and back to 1. The last one leaves the battle at 2,
        // so the second round also shows that a new battle starts at 1 again.
        for (const float speed : {2.0f, 3.0f, 1.0f, 2.0f}) {
            pressSpeed();
            EXPECT_NEAR(gameSecondsInOne(), speed, 0.1f);
        }
    }
    Battle::Press_setting();
    EXPECT_EQ(gameSecondsInOne(), 0);
    Setting::Hide();
    EXPECT_NEAR(gameSecondsInOne(), 2, 0.1f);
    // Without the purchase, a press at speed 2 goes back to 1 instead of on to 3.
    iap::isPurchased_speed3x = false;
    Battle::Press_speed();
    EXPECT_EQ(Battle::selected_speed, 1);
}

TEST_F(BattleFlow, TowerPointsAreEarnedAndSpentAndThePipsFollow) {
    iap::isPurchased_removead = true;
    BeginWithoutCards("boss");
    using Points = Battle_towerPoint;
    // All steps act on one battle, so each row starts from the one before. Of 70 exp, 60 buy two
    // points and 10 remain. Points added directly stop at 10 and leave the exp alone, while 410
    // exp on top of 9 points and 10 exp fill up to 11 and leave no rest.
    const struct {
        void (*deed)();
        int points;
        float exp;
    } steps[] = {
        {[] {}, 11, 0},
        {[] { Points::Increase_towerPointExp(500); }, 11, 0},
        {[] { Points::Increase_towerPoint(2); }, 11, 0},
        {[] { EXPECT_TRUE(Points::Decrease_towerPoint(11)); }, 0, 0},
        {[] { Points::Increase_towerPointExp(70); }, 2, 10},
        {[] { EXPECT_FALSE(Points::Decrease_towerPoint(3)); }, 2, 10},
        {[] { Points::Increase_towerPoint(7); }, 9, 10},
        {[] { Points::Increase_towerPoint(5); }, 10, 10},
        {[] { Points::Decrease_towerPoint(1); }, 9, 10},
        {[] { Points::Increase_towerPointExp(410); }, 11, 0},
    };
    for (const auto& step : steps) {
        SCOPED_TRACE(&step - steps);
        step.deed();
        EXPECT_EQ(Battle::tower_point, step.points);
        EXPECT_EQ(Battle::tower_point_exp, step.exp);
        // Eleven points still light ten pips.
        EXPECT_EQ(LitPips(), std::min(step.points, 10));
    }
}

}  // namespace
}  // namespace orvanthal
