/*
 * Checks the daily, weekly and monthly resets that CheckAll runs, and how they keep their order
 * with errors, rewards and sales. The fixture shifts the three time stamps, fills the progress
 * with sevens, lets the resets run and reads back what is left. In that result {7, 0, 7} means
 * that only the week was reset.
 */
#include "progress/quests/CycleManager.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/base/Errors.h"
#include "player/clock/TimeManager_stamp.h"
#include "progress/RewardTest.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/quests/Quest.h"
#include "progress/quests/Quest_tap.h"
#include "progress/rewards/Orders.h"

using namespace orvanthal;

namespace {

class Resets : public RewardTest {
protected:
    // Ids of two quests, one cleared with the day and one with the week.
    static constexpr int dailyKills = 1, weeklyKills = 9;

    // Shifts the stamps from now by whole days, given in seconds: -40 becomes -3456000. Forty days
    // are longer than any month, so all three resets are due whatever the date is; a positive
    // number puts the stamps into the future, as if the clock had been set back.
    static void MoveStamps(int days) {
        for (const char* stamp :
             {"LASTTIME_CHECKED_DAILY", "LASTTIME_CHECKED_WEEKLY", "LASTTIME_CHECKED_MONTHLY"})
            TimeManager_stamp::Check(stamp, days * 24 * 60 * 60);
    }
    static void MakeProgress() {
        userData::SetQuest_state(dailyKills, 7);
        userData::SetQuest_state(weeklyKills, 7);
        userData::Set_season_pass_level_id(7);
    }
    // What is left of it, by day, week and month.
    static std::vector<int> AfterResets() {
        Finish(CycleManager::CheckAll());
        return {userData::GetQuest_state(dailyKills), userData::GetQuest_state(weeklyKills),
                userData::season_pass_level_id()};
    }
};

}  // namespace

TEST_F(Resets, GoOnAfterAnErrorAndTryTheFailedOneAgain) {
    std::vector<std::string> errors;
    engine::Errors::SetListener([&](const std::string& text) { errors.push_back(text); });
    // A row that can't be drawn: the weekly reset stumbles over it before it is stamped, the daily one after.
    Quest::Show();
    QuestRow& broken = *json_quest::data.Add(1000);
    // The row belongs to the open tab, or it would not be drawn and nothing would fail.
    broken.type = Quest_tap::focusedTap;
    broken.reward = "resource_998";
    MoveStamps(-40);
    MakeProgress();
    EXPECT_EQ(AfterResets(), (std::vector{0, 0, 0}));
    // The listener holds a reference to the local vector, so it has to go before the test ends.
    engine::Errors::SetListener({});
    EXPECT_EQ(errors.size(), 2u);

    broken.reward = "resource_1";
    MakeProgress();
    // Only the weekly reset had failed before its stamp, so it alone is still due and the fresh
    // sevens of day and month stay.
    EXPECT_EQ(AfterResets(), (std::vector{7, 0, 7}));
    MoveStamps(-40);
    MakeProgress();
    EXPECT_EQ(AfterResets(), (std::vector{0, 0, 0}));
}

// Or the day's refill would stay away for as long as the clock was ahead. Weeks and months are not repeated.
TEST_F(Resets, OfTheDayComeAgainWhenTheClockIsSetBackByMoreThanADay) {
    // Days the stamps lie ahead, and what remains of the daily progress: one day ahead is
    // tolerated, eight and forty are not.
    const std::pair<int, int> leftOfTheDay[] = {{1, 7}, {8, 0}, {40, 0}};
    for (const auto& [daysBack, left] : leftOfTheDay) {
        MoveStamps(daysBack);
        MakeProgress();
        EXPECT_EQ(AfterResets(), (std::vector{left, 7, 7})) << daysBack;
    }
}

TEST_F(Resets, OpenAllMilestonesAgainWhichPayWhatTheyShow) {
    Finish(Rewards::Get(Rewards::Make_rewards({"removead"}), "shop"));
    Rewards::Press_close();
    for (const char* time : {"the first time", "and again"}) {
        // Eight finished missions in each count are enough to open all three milestones.
        for (int quest = 0; quest < 8; ++quest) {
            userData::IncreaseQuest_state_dailyMission();
            userData::IncreaseQuest_state_weeklyMission();
        }
        Quest::Show();
        for (const std::string tab : {"daily", "weekly"}) {
            Quest::tr->Get<engine::Button>("layout/tap/btn_" + tab).Press();
            for (const std::string milestone : {"btn_ad_0", "btn_ad_1", "btn_ad_2"}) {
                SCOPED_TRACE(tab + " " + milestone + " " + time);
                engine::Node& node = Quest::tr->Get("layout/scrollview/mission/progress/" + milestone);
                const std::string icon = node.Get<engine::Image>("reward/icon").GetPicture()->Name();
                // The last part of the picture's path is the key in the wallet:
                // "new/icon/resource/bone" gives "bone". Without a slash, npos + 1 wraps round to
                // 0 and the whole name is used.
                const std::string resource = icon.substr(icon.rfind('/') + 1);
                const int before = Wallet(resource.c_str());
                ASSERT_TRUE(node.Get("ad").IsActiveInScene());
                node.Get<engine::Button>("ad").Press();
                ASSERT_TRUE(GameRun::Until([] { return Rewards::isShow(); }));
                EXPECT_EQ(node.Get<engine::Text>("reward/t").GetText(),
                          std::to_string(Wallet(resource.c_str()) - before));
                Rewards::Press_close();
            }
        }
        Quest::Hide();
        // Makes the resets due again, so the second pass finds the milestones closed and has to
        // open them anew.
        MoveStamps(-40);
        Finish(CycleManager::CheckAll());
    }
}

// What the last run owed was earned before the new week: its marks would bring back what the resets have
// cleared.
TEST_F(Resets, WaitForAnOrderThatIsUnderWay) {
    MoveStamps(-40);
    MakeProgress();
    auto turn = Orders::turns.Take();
    // The turn must be free at once, because await_resume is called here without waiting.
    ASSERT_TRUE(turn.await_ready());
    // Kept in an optional so that reset can give the turn back in the middle of the test.
    std::optional<Turns::Turn> order(turn.await_resume());
    auto resets = CycleManager::CheckAll();
    GameRun::Pass(3);
    EXPECT_EQ(userData::GetQuest_state(weeklyKills), 7);
    order.reset();
    Finish(std::move(resets));
    EXPECT_EQ(userData::GetQuest_state(weeklyKills), 0);
}

// The game asks for the server's time for a while before it begins a day. What is bought meanwhile belongs to
// the new round.
TEST_F(Resets, ComeBeforeASaleWhileNoServerTellsTheTime) {
    using namespace std::chrono;
    engine::WorldTime::Set(sys_days(2027y / January / 5));
    // Fetches the time once while a server still answers; from the next line on none does, and
    // CheckAll has to wait.
    Finish(states::time->getUtcNowFromWeb());
    orvanthal::time::url = "http://127.0.0.1:9/";
    MoveStamps(-40);
    userData::Set_seasonpass_round_current(1);
    Finish(Resource::Increase("diamond", 600, "test"));
    auto resets = CycleManager::CheckAll();
    GameRun::Pass(1);
    // Makes sure that the purchase below really falls into the wait.
    ASSERT_FALSE(CycleManager::IsDayBegun());
    Dialog_seasonPass::Show();
    Finish(Dialog_seasonPass::Press_unlock(Dialog_seasonPass::premiumTrack));
    ASSERT_TRUE(GameRun::UntilShown("dialog_buy_shopItem"));
    engine::Scene::Get("dialog_buy_shopItem").Get<engine::Button>("layout/btns/btn_buy").Press();
    // The wallet holds just the price, so zero means that the sale is through.
    ASSERT_TRUE(GameRun::Until([] { return Wallet("diamond") == 0; }));
    Finish(std::move(resets));
    // The pass is still owned after the resets have ended.
    EXPECT_EQ(Wallet("SEASONPASS_1"), 1);
}
