/*
 * Checks what the end of a battle pays and changes: boxes and powder, the selected stage, the
 * record, the rest time of a challenge and what is made up for after a refused call.
 * Dialog_result::Show gets the stage, the outcome and the seconds; the tests wait for its task and
 * then read wallet, player data and open windows. Amounts are mostly compared with those before
 * the battle, since the wallet keeps what earlier battles paid.
 */
#include "progress/results/Dialog_result.h"

#include <algorithm>
#include <set>

#include "app/config/config_cooltime.h"
#include "data/battle/json_enemy.h"
#include "dialogs/info/Dialog_infoMap.h"
#include "lobby/map/Lobby_map.h"
#include "player/clock/TimeManager_stamp.h"
#include "progress/RewardTest.h"
#include "progress/rewards/Orders.h"
#include "progress/rewards/Rewards_battle.h"

using namespace orvanthal;

namespace {

class BattleResult : public RewardTest {
protected:
    // Ends the stage that is selected on the map. Tests that fight another one call Show
    // themselves.
    static void End(const char* type, int seconds) {
        Finish(Dialog_result::Show(Lobby_map::selected_stage(), type, seconds));
    }
    static int Powder() { return Wallet("bone") + Wallet("wood") + Wallet("metal"); }
    // Sums three kinds, so a test need not know which one was paid. Boxes of scrolls are counted
    // apart.
    static int ClearBoxes() { return Wallet("box_unit") + Wallet("box_part") + Wallet("box_magicstone"); }
};

}  // namespace

TEST_F(BattleResult, GivesBoxesForTheFirstClearOnly) {
    End("clear", 130);
    EXPECT_EQ(userData::Get_cleared_stage_id("tiny"), 0);
    // Clearing stage 0 for the first time moves the selection on to stage 1.
    EXPECT_EQ(Lobby_map::selected_stageId(), 1);
    EXPECT_EQ(ClearBoxes(), 1);
    EXPECT_EQ(Wallet("box_magicscroll"), 1);
    EXPECT_TRUE(Lobby_map::isShow);
    EXPECT_EQ(states::openedWindows.Last(), "DIALOG_REWARDS");

    Dialog_result::Get_boxMore();
    EXPECT_TRUE(GameRun::UntilShown("dialog_reward/layout/scrollview/viewport/content/item_3"));
    EXPECT_FALSE(GameRun::Shows("dialog_reward/layout/btns/btn_boxAd"));
    Rewards::Press_close();

    Lobby_map::Set_selected_stageId(0);
    End("clear", 130);
    EXPECT_EQ(Lobby_map::selected_stageId(), 0);
    // One from the first clear and one from Get_boxMore; the repeated clear added powder only.
    EXPECT_EQ(ClearBoxes(), 2);
    EXPECT_TRUE(Powder() == 2 || Powder() == 4);
    EXPECT_EQ(Owned("magicstone"), 2);
}

TEST_F(BattleResult, FollowsTheStageThatWasFoughtAndNotTheChosenOne) {
    Lobby_map::Show();
    Lobby_map::Set_selected_stage({"tiny", 7});
    Lobby_map::Set_selected_stage({"boss", 0});
    Finish(Dialog_result::Show({"boss", 0}, "clear", 130));
    Rewards::Press_close();
    // Each type of map keeps its own selection: the victory over boss stage 0 moves that one to 1
    // and leaves the 7 of the other map alone.
    EXPECT_EQ(Lobby_map::selected_stageId(), 7);
    Lobby_map::selected_map_type = "boss";
    EXPECT_EQ(Lobby_map::selected_stageId(), 1);

    // An enemy that the chosen stage doesn't have is still named as the one who got through.
    const Stage fought{"tiny", 20};
    const std::vector<int> others = Dialog_infoMap::EnemiesOf({"tiny", 1});
    const std::vector<int> enemies = Dialog_infoMap::EnemiesOf(fought);
    const auto intruder =
        std::ranges::find_if(enemies, [&](int enemy) { return std::ranges::count(others, enemy) == 0; });
    // Must hold before the iterator is read in the next line.
    ASSERT_NE(intruder, enemies.end());
    Dialog_result::intruder_id = *intruder;
    Finish(Dialog_result::Show(fought, "defeat", 60));
    const std::string reason =
        engine::Scene::Get("dialog_result").Get<engine::Text>("layout/desc/t").GetText();
    EXPECT_NE(reason.find(json_enemy::name(*intruder)), std::string::npos);
}

TEST_F(BattleResult, RewardsAnEndlessRunByTheRecordBeforeIt) {
    enum Earned { Nothing, Consolation, Boxes };
    // The next goal is the first multiple of 300 above the old record, and it has to be passed,
    // not just reached. From 250, a run of 300 seconds gets only a consolation and 301 gets boxes;
    // from 600 it takes 901. A run of 1801 from nothing passes several goals but is paid once.
    // With no consolations left, a short run earns nothing.
    const struct {
        int best, seconds, consolationsLeft;
        Earned earned;
    } runs[]{{0, 300, 0, Nothing},   {250, 301, 1, Boxes}, {250, 300, 2, Consolation},
             {600, 900, 0, Nothing}, {600, 901, 0, Boxes}, {0, 1801, 0, Boxes}};
    userData::Set_cleared_stage_id("tiny", 20);
    userData::Set_player_levelId(30);  // no run is long enough for the next one
    Lobby_map::Show();
    Lobby_map::Press_tap("special");
    ASSERT_EQ(Lobby_map::selected_map_type, "infinite");
    for (const auto& battle : runs) {
        SCOPED_TRACE(std::to_string(battle.best) + " " + std::to_string(battle.seconds));
        userData::Set_record("infinite", battle.best);
        userData::Set_countInfiniteFailRewardDaily(battle.consolationsLeft);
        const int boxes = ClearBoxes();
        const int powder = Powder();
        const int experience = userData::Get_player_exp();
        // Started before the record changes and finished after it. If the payment looked at the
        // new record, 301 would be measured against 301 and earn no boxes.
        engine::Task<> showing = Dialog_result::Show({"infinite"}, "defeat", battle.seconds);
        userData::Set_record("infinite", battle.seconds);  // as the battle does, without waiting
        Finish(std::move(showing));
        EXPECT_EQ(ClearBoxes() - boxes, battle.earned == Boxes) << "once, however long it was";
        EXPECT_EQ(Powder() > powder, battle.earned == Consolation);
        EXPECT_EQ(Dialog_result::isShow(), battle.earned == Nothing);
        EXPECT_FALSE(GameRun::Shows("dialog_reward/layout/t_title"));  // "Stage clear"
        EXPECT_EQ(GameRun::Shows("dialog_reward/layout/btns/btn_boxAd"), battle.earned != Nothing);
        // One point for each full minute: 301 seconds give 5, 1801 give 30.
        EXPECT_EQ(userData::Get_player_exp() - experience, battle.seconds / 60);
        // The bool counts as 1, so only a paid consolation uses one up.
        EXPECT_EQ(userData::countInfiniteFailRewardDaily(),
                  battle.consolationsLeft - (battle.earned == Consolation));
        Dialog_result::Press_close();
        Rewards::Press_close();
    }
}

TEST_F(BattleResult, BringsWhatTheServerRefusedAtTheNextStart) {
    userData::Set_cleared_stage_id("tiny", 20);
    Lobby_map::Show();
    Lobby_map::Press_tap("special");
    userData::Set_record("infinite", 250);
    FailNextCall();
    End("defeat", 640);
    // A refused call leaves record and boxes as they were, so that nothing is half done.
    EXPECT_EQ(userData::Get_record("infinite"), 250);
    EXPECT_EQ(ClearBoxes(), 0);

    userData_transfer::isBlockedByServerResult = false;  // as after a new start
    Finish(Orders::Resume());
    // Resume makes up for the record and the box together, and the goal after 640 is 900.
    EXPECT_EQ(userData::Get_record("infinite"), 640);
    EXPECT_EQ(ClearBoxes(), 1);
    EXPECT_EQ(Rewards_battle::Get_endlessGoal(), 900);
}

TEST_F(BattleResult, LetsAChallengeRestOnlyOnceItHasPaid) {
    // A map rests as long as its cooldown, counted from its stamp, has not run out.
    const auto isResting = [](const char* map) {
        return !TimeManager_stamp::isFinish(map, config_cooltime::values.At(map));
    };
    userData::Set_cleared_stage_id("tiny", 30);
    Lobby_map::selected_map_type = "challenge_tower";
    End("clear", 200);
    EXPECT_TRUE(isResting("challenge_tower"));
    EXPECT_GE(Wallet("box_unit"), 2);
    Rewards::Press_close();
    GameRun::Pass(10);

    Lobby_map::selected_map_type = "challenge_part";
    FailNextCall();
    End("clear", 200);
    // The refused payment must not start the cooldown, or the player would wait without having
    // been paid.
    EXPECT_FALSE(isResting("challenge_part"));
    EXPECT_EQ(Wallet("box_magicscroll"), 0);
}

TEST_F(BattleResult, LeadsOnToAnotherStageOfTheChallenge) {
    userData::Set_cleared_stage_id("tiny", 80);
    std::set<int> stages;
    for (int victory = 0; victory < 5; ++victory) {
        Lobby_map::selected_map_type = "challenge_tower";
        stages.insert(Lobby_map::selected_stageId());
        End("clear", 200);
        Rewards::Press_close();
    }
    // The next stage may repeat, so five victories only have to lead to two different ones.
    EXPECT_GT(stages.size(), 1u);
}
