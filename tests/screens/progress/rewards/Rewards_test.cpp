/*
 * Gives rewards in a running game and compares the dialog's cells, the wallet, the items and the
 * saved data with what is due. Grant calls Rewards::Get directly, while Claiming goes through
 * Claim::Run, which sets a mark first, gives afterwards and takes the mark back when the server
 * call fails. The wallet starts with 500 gems, and the expected sums build on that.
 */
#include "progress/rewards/Rewards.h"

#include "app/config/configs.h"
#include "app/windows/Waiting.h"
#include "items/generators/Rewards_generator.h"
#include "player/persistence/userData_dataConverter.h"
#include "progress/RewardTest.h"
#include "progress/rewards/Claim.h"

using namespace orvanthal;
using engine::Task;

namespace {

class Grant : public RewardTest {
protected:
    static bool Give(const std::vector<std::string>& codes) {
        return Finish(Rewards::Get(Rewards::Make_rewards(codes), "shop"));
    }
    // Two seconds pass first so that the cells have come in. The cell of a single thing has an
    // empty amount and reads as [].
    static std::string Cells() {
        GameRun::Pass(2);
        std::string amounts;
        for (engine::Node* cell :
             engine::Scene::Get("dialog_reward/layout/scrollview/viewport/content").Children()) {
            if (cell->IsActive()) amounts += "[" + cell->Get<engine::Text>("t_amount").GetText() + "]";
        }
        return amounts;
    }
};

class Claiming : public RewardTest {
protected:
    Claiming() {
        // Returning false tells the claim that the reward was taken already, so nothing is given.
        claim.mark = [] {
            if (IsMarked()) return false;
            userData::SetQuest_complete(quest);
            return true;
        };
    }
    Task<bool> Press() {
        claim.rewards = Rewards::Make_rewards({"gem_100", "part"});
        return Claim::Run(claim, isRunning);
    }
    static bool IsMarked() { return userData::GetQuest_state(quest) < 0; }
    // Compares the device's copy with what the present progress would be saved as, so a mark that
    // changed only in memory gives false.
    static bool IsSaved() {
        return OnDevice("process") == userData_dataConverter::Get_saveData_compressed("process");
    }

    static constexpr int quest = 1;
    Claim claim{"quest", {}};
    bool isRunning = false;
};

}  // namespace

TEST_F(Grant, ShowsItemsFirstSumsTheRestAndEndsWithGems) {
    // The part comes first, then 10 + 20 = 30 boxes, one diamond, resource 134, and last the gems
    // with 100 + 50 = 150. Resource 999 gets no cell, or a [7] would show.
    ASSERT_TRUE(Give({"gem_100", "box_unit_10", "diamond_1", "box_unit_20", "part", "gem_50",
                      "resource_999_7", "resource_134"}));
    EXPECT_EQ(Cells(), "[][30][][][150]");
    EXPECT_EQ(Wallet("gem"), 650);
    EXPECT_EQ(Wallet("box_unit"), 30);
    EXPECT_EQ(Wallet("SEASONPASS_1"), 1);
    EXPECT_EQ(Owned("part"), 1);
    EXPECT_TRUE(userData::IsNew("part"));
    EXPECT_EQ(userData::GetValue("unlock_deck") + userData::GetValue("unlock_inventory"), 2);
    EXPECT_EQ(userData::GetValue("unlock_lifestone"), 0);
}

TEST_F(Grant, IsShownInADialogThatIsOpenAlready) {
    ASSERT_TRUE(Give({"box_unit_2"}));
    EXPECT_EQ(Cells(), "[2]");
    ASSERT_TRUE(Give({"gem_3", "diamond_4"}));
    EXPECT_EQ(Cells(), "[2][4][3]");
}

TEST_F(Grant, LeavesOutWhatMakesNoSense) {
    Record withoutItem, unknownType;
    withoutItem.Set("item_type", "part");
    unknownType.Set("item_type", "pony");
    // Nothing in this list can be given, so Rewards::Get returns false and must leave neither the
    // dialog nor the waiting state behind.
    Reward_records rewards{
        Record{}, withoutItem, unknownType, ResourceReward(998, 1),
        Rewards_generator::Get_resource("totem_rare", 1)};  // the wallet has no place for it
    EXPECT_FALSE(Finish(Rewards::Get(rewards, "post")));
    EXPECT_FALSE(Rewards::isShow() || Waiting::isWaiting);

    rewards.push_back(Rewards_generator::Get_resource("gem", 5));
    rewards.push_back(Rewards_generator::Get_resource("diamond", 0));
    EXPECT_TRUE(Finish(Rewards::Get(rewards, "post")));
    EXPECT_EQ(Cells(), "[5]");
    EXPECT_EQ(Wallet("gem"), 505);
    EXPECT_FALSE(Waiting::isWaiting);
}

TEST_F(Grant, SavesItemsWhileNothingMayBeUploaded) {
    configs::IS_BREAKTIME = true;
    ASSERT_TRUE(Give({"magicstone"}));
    EXPECT_EQ(Owned("magicstone"), 1);
    EXPECT_EQ(OnDevice("items"), userData_dataConverter::Get_saveData_compressed("items"));
}

TEST_F(Grant, AsksForANicknameAfterTheFirstOnly) {
    for (const bool isFirst : {true, false}) {
        ASSERT_TRUE(Give({"unit_9"}));
        Rewards::Press_close();  // while cells still come
        GameRun::Pass(1);
        EXPECT_EQ(GameRun::Shows("dialog_nickname"), isFirst);
        EXPECT_FALSE(Rewards::isShow());
        if (isFirst) GameRun::Back();
    }
    // The dialog was closed while cells were still coming, and none of those may turn up in the
    // next one.
    ASSERT_TRUE(Give({"gem_2"}));
    EXPECT_EQ(Cells(), "[2]");
}

TEST_F(Claiming, IsMarkedFirstAndGivesOnce) {
    // The task is started but not finished here: the mark is set and saved at once, the part is
    // given later.
    Task<bool> first = Press();
    EXPECT_TRUE(IsMarked());
    EXPECT_NE(OnDevice("process"), "");
    EXPECT_EQ(Owned("part"), 0);
    userData::SetQuest_reset(quest);  // even a claim that is due again waits for the one that runs
    EXPECT_FALSE(Finish(Press()));
    // The mark is put back so that the press after the first claim's end is turned down by the
    // mark, no longer by isRunning.
    userData::SetQuest_complete(quest);
    EXPECT_TRUE(Finish(std::move(first)));
    EXPECT_FALSE(Finish(Press()));
    EXPECT_EQ(Wallet("gem"), 600);
    EXPECT_EQ(Owned("part"), 1);
}

TEST_F(Claiming, IsTakenBackWhenTheServerRefuses) {
    FailNextCall();
    EXPECT_FALSE(Finish(Press()));
    EXPECT_FALSE(IsMarked());
    // The withdrawn mark has to reach the device too, or the quest would count as done after a
    // restart without having paid.
    EXPECT_TRUE(IsSaved());
    EXPECT_TRUE(GameRun::Shows("dialog_system"));
    // No mark could be saved from here on, so nothing is given although the server is back.
    EXPECT_FALSE(Finish(Press()));
    EXPECT_FALSE(IsMarked() || Rewards::isShow());
    EXPECT_EQ(Wallet("gem"), 500);
    EXPECT_EQ(Owned("part"), 0);
}
