/*
 * Checks that the quests of the quest table, the season pass and the routine event can be
 * finished, count no further than their maximum and are saved when they should be, and that the
 * cells of the pass show what they pay. doDeedsOf translates a goal into the calls by which the
 * game reports it; the tests then compare the stored state with the tables or the saved text with
 * an earlier one.
 */
#include "progress/quests/Quest.h"

#include <algorithm>
#include <functional>
#include <map>

#include "data/items/json_resource.h"
#include "data/progress/json_pass.h"
#include "player/persistence/SaveBatch.h"
#include "progress/RewardTest.h"
#include "progress/events/Dialog_seasonPass_pass.h"

using namespace orvanthal;

namespace {

using Quests = RewardTest;

// Does what a quest asks for, in the way in which the game reports it.
void doDeedsOf(const QuestGoal& goal) {
    // Targets count stages from one, ids from zero: target 42 means stage 41. A goal without a
    // target has 0, which max keeps from becoming stage -1.
    const int stage_id = std::max(goal.target_value - 1, 0);
    const std::map<std::string, std::function<void()>> deeds{
        {"kill", Quest::Check_kill},
        {"nickname", Quest::Check_nickname},
        {"run", Quest::Check_run},
        {"upgrade_tower_level", Quest::Check_towerUpgrade_level},
        {"upgrade_tower_grade", Quest::Check_towerUpgrade_grade},
        {"clear_tiny", [=] { Quest::Check_clearTiny(stage_id); }},
        {"clear_boss", [=] { Quest::Check_clearBoss(stage_id); }},
        {"clear_challenge_magicstone", [] { Quest::Check_clearChallenge("challenge_magicstone"); }},
        {"clear_challenge_part", [] { Quest::Check_clearChallenge("challenge_part"); }},
        {"clear_challenge_tower", [] { Quest::Check_clearChallenge("challenge_tower"); }},
        {"adwatch", Quest::Check_adwatch},
        {"purchase", Quest::Check_purchased},
        {"clear_stage", Quest::Check_clearStage},
        {"openbox_unit", Quest::Check_openbox_unit},
        {"openbox_magicstone", Quest::Check_openbox_magicstone},
        {"openbox_part", Quest::Check_openbox_part}};
    const auto deed = deeds.find(goal.progress_type);
    // Leaves the function for an unknown type, before deed is used below.
    ASSERT_NE(deed, deeds.end()) << "tell this test how a player does \"" << goal.progress_type << '"';
    // Lives until the function returns, so it spans all the reports of the loop.
    const SaveBatch batch;
    for (int i = 0; i < goal.progress_max; ++i) deed->second();
}

}  // namespace

TEST_F(Quests, OfAllThreeTablesCanBeFinishedAndCountNoFurther) {
    for (const auto& [id, quest] : json_quest::data) {
        doDeedsOf(quest);
        // Deeds done for one quest count for others of the same type too. If one needs 30 kills
        // and the next 10, the latter has seen 40 by now and must still stand at 10.
        EXPECT_EQ(userData::GetQuest_state(id), quest.progress_max) << id;
    }
    EXPECT_EQ(userData::GetQuest_state_dailyMission(), std::ssize(Quest::FinishedIds("daily")));
    EXPECT_EQ(userData::GetQuest_state_weeklyMission(), std::ssize(Quest::FinishedIds("weekly")));
    for (const auto& [id, quest] : json_pass_quest::data) {
        doDeedsOf(quest);
        EXPECT_EQ(userData::GetState_seasonPassDailyMission(id), quest.progress_max) << id;
    }
    // The deeds for the other two tables may have counted here as well, so the rounds begin from
    // nothing.
    userData::ClearStates_routineEventDailyMission();
    for (const auto& [round, ids] : json_routineEvent_quest::data_ids_bySeason) {
        userData::Set_routineEvent_round_current(round);
        // Still zero although earlier rounds did similar deeds: only quests of the current round
        // count.
        for (const int id : ids) EXPECT_EQ(userData::GetState_routineEventDailyMission(id), 0) << id;
        for (const int id : ids) doDeedsOf(json_routineEvent_quest::data.At(id));
        EXPECT_EQ(Dialog_routineEvent_quest::FinishedIds(), ids);
    }
}

TEST_F(Quests, WithATargetCountOnlyThatStageAndAreSavedWhereverTheyStand) {
    const int clearStage = 41;
    const int stage = json_quest::target_value(clearStage) - 1;
    // The last quest of the list has nothing left to change, so saving must not depend on that one
    // alone.
    userData::SetQuest_complete(json_quest::ids_clearTiny.back());
    // The stage right after the target must not count; the match is exact.
    Quest::Check_clearTiny(stage + 1);
    EXPECT_EQ(userData::GetQuest_state(clearStage), 0);
    for (int i = 0; i < 5; ++i) Quest::Check_clearTiny(0);  // now no other quest has a reason to save
    const std::string before = OnDevice("process");
    Quest::Check_clearTiny(stage);
    EXPECT_EQ(userData::GetQuest_state(clearStage), 1);
    EXPECT_NE(OnDevice("process"), before);
}

TEST_F(Quests, WriteNoFileForAKillInBattleUnlessItFinishesOne) {
    const int daily = json_quest::ids_kill.front();
    const std::string before = OnDevice("process");
    states::isIngamePlay = true;
    // Starts at 1 and so stops one kill short: with a maximum of 10 it reports nine, and the tenth
    // below finishes the quest.
    for (int i = 1; i < json_quest::progress_max(daily); ++i) Quest::Check_kill();
    EXPECT_EQ(OnDevice("process"), before);
    Quest::Check_kill();
    EXPECT_NE(OnDevice("process"), before);
}

TEST_F(Quests, EveryCellOfThePassPaysWhatItShows) {
    for (const auto& [level, row] : json_pass::data) {
        for (const int track : {0, 1}) {
            SCOPED_TRACE(row.reward.At(track));
            const Reward_records rewards = json_pass::Get_rewards(track, level);
            ASSERT_FALSE(rewards.empty());
            const Reward_record& first = rewards.front();
            // A resource shows its own small icon and its amount. Anything else shows the icon of
            // its type and the number of records, so three records read as 3.
            const bool isResource = IsResourceReward(first);
            const std::string icon = isResource ? json_resource::key(first.Int("item_id")) + "_small"
                                                : "icon_" + first.Text("item_type");
            EXPECT_EQ(Dialog_seasonPass_pass::GetSprite(track, level), "new/icon/resource/" + icon);
            EXPECT_EQ(Dialog_seasonPass_pass::GetAmount(track, level),
                      isResource ? first.Int("amount") : std::ssize(rewards));
        }
    }
}
