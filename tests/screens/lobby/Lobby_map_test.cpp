/*
 * Tests the map on which the player picks a stage and starts a battle. The tests set progress,
 * level and wallet through Reach and Own, act through Lobby_map and its special pages, and read
 * back texts, toasts and whether a battle began. Payments and battle presses are tasks that run on
 * while GameRun passes time, so some tests let another event fall in between. The last suite
 * repeats a tour of the map's windows for each device language, to see that they fit a narrow
 * screen.
 */
#include "lobby/map/Lobby_map.h"

#include <set>

#include "DeviceLanguages.h"
#include "app/config/config_cooltime.h"
#include "app/config/configs.h"
#include "app/windows/Toast.h"
#include "battle/BattleTest.h"
#include "data/battle/json_enemy.h"
#include "data/items/json_resource.h"
#include "dialogs/info/Dialog_enemyDetail.h"
#include "dialogs/info/Dialog_infoMap.h"
#include "lobby/Lobby_account.h"
#include "lobby/map/Lobby_map_special.h"
#include "platform/auth/Auth.h"
#include "platform/resources/Resources.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/persistence/prefs.h"
#include "player/persistence/userData_transfer.h"
#include "player/wallet/Resource.h"
#include "progress/results/Dialog_sweep.h"
#include "progress/rewards/Rewards_battle.h"

using namespace orvanthal;

namespace {

class StageMap : public BattleTest {
protected:
    static void Reach(int stagesCleared, int level) {
        // Stage ids and level ids count from 0: Reach(9, 1) stores 8 as the last cleared stage and
        // 0 as the level.
        userData::Set_cleared_stage_id("tiny", stagesCleared - 1);
        userData::Set_player_levelId(level - 1);
    }
    // Sets the amount instead of adding to it, so a later call replaces what an earlier one gave.
    static void Own(const std::string& key, int amount) {
        Resource::Amounts amounts;
        amounts.Set(key, amount);
        Resource::PutAll_server(amounts).Detach();
        GameRun::Pass(1);
    }
    static int Owned(const std::string& key) {
        // -1 stands for "no answer yet", as 0 is a valid amount.
        int amount = -1;
        Read(key, amount).Detach();
        GameRun::Until([&] { return amount >= 0; });
        return amount;
    }
    static void OpenSpecial(int page) {
        // The page is chosen before the map opens and the tab is pressed.
        Lobby_map_special::selected_map_id = page;
        Lobby_map::Show();
        Lobby_map::Press_tap("special");
        GameRun::Pass(0.5f);
    }
    static std::string Words(const std::string& path) {
        return engine::Scene::Get(path).Get<engine::Text>().GetText();
    }
    // What the battle button answers; empty when it says nothing.
    static std::string Refusal() {
        // Takes away an older toast first, or its words would be read as the answer to this press.
        Toast::Hide();
        Lobby_map::Press_battle().Detach();
        GameRun::Pass(1);
        return Toast::ob ? Words("toast/layout/btn/t") : "";
    }

private:
    // The key is taken by value because a coroutine may still run when a temporary argument is
    // gone. The amount is a reference, through which Owned sees the answer arrive.
    static engine::Task<> Read(std::string key, int& amount) { amount = co_await Resource::getValue(key); }
};

TEST_F(StageMap, KnowsWhichStagesAreOpen) {
    using enum StageContentsStatus;
    // Fixes the last stage of the normal map, so the cases around 99 don't depend on the
    // configured value.
    configs::STAGE_ID_TINY_MAX = 99;
    const struct {
        int cleared, level;
        const char* type;
        int stageId;
        StageContentsStatus status;
    } cases[] = {
        {8, 1, "tiny", 9, Available},       {8, 1, "tiny", 10, Limited},
        {100, 1, "tiny", 99, Available},    {100, 1, "tiny", 100, Limited},
        {150, 1, "tiny", 150, Preparing},   {0, 9, "boss", 15, LimitedPlayerLevel},
        {0, 10, "boss", 15, Preparing},     {0, 10, "boss", 0, Available},
        {0, 1, "infinite", 999, Available},
    };
    // Boss 15 shows which check comes first: at level 9 the level is blamed, and only at level 10
    // does it show that the stage isn't ready. For "infinite" nothing is limited here even with no
    // stage cleared; the need for ten stages comes up in the answer to the battle press.
    for (const auto& c : cases) {
        Reach(c.cleared, c.level);
        EXPECT_EQ(Lobby_map::IsStageAvailable(c.type, c.stageId), c.status) << c.type << " " << c.stageId;
    }
}

TEST_F(StageMap, DrawsAChallengeFromRecentStagesAndKeepsIt) {
    const char* const key = "challenge_part_selected_stage_id";
    Lobby_map::selected_map_type = "challenge_part";
    // Each row holds the last cleared id and the lowest and highest stage drawn. Up to 13 these
    // are at most the five ids below it, so 9 gives 4 to 8. From 14 on nothing under 14 is drawn:
    // 14 gives just itself, 25 gives 14 to 24.
    const int cases[][3] = {{4, 0, 3}, {9, 4, 8}, {13, 8, 12}, {14, 14, 14}, {25, 14, 24}};
    for (const auto& [clearedId, lowest, highest] : cases) {
        Reach(clearedId + 1, 1);
        std::set<int> drawn;
        for (int i = 0; i < 100; ++i) {
            // Without the stored id the next call has to draw again; otherwise all 100 rounds
            // would return the first draw.
            prefs::Del(key);
            drawn.insert(Lobby_map::selected_stageId());
        }
        EXPECT_EQ(*drawn.begin(), lowest) << clearedId;
        EXPECT_EQ(*drawn.rbegin(), highest) << clearedId;
    }
    // The last draw stays, whether the progress jumps ahead or another stage is selected.
    const int kept = Lobby_map::selected_stageId();
    Reach(140, 1);
    Lobby_map::Set_selected_stageId(3);
    EXPECT_EQ(Lobby_map::selected_stageId(), kept);
}

TEST_F(StageMap, BeginsAfreshForAnotherPlayer) {
    Reach(40, 1);
    Lobby_map::Set_selected_stageId(12);
    Lobby_map::selected_map_type = "challenge_part";
    // With 40 stages cleared the challenge is 14 or higher, which a draw for the next player can't
    // be, so a leftover would be noticed below.
    EXPECT_GE(Lobby_map::selected_stageId(), 14);
    Dialog_sweep::selected_count = 5;
    engine::Auth::SignOut();
    engine::Auth::SignInAnonymously().Detach();
    ASSERT_TRUE(GameRun::Until([] { return engine::Auth::CurrentUser().has_value(); }));
    userData::Reload().Detach();
    EXPECT_EQ(Lobby_map::selected_stageId(), 0);  // a screen may ask before the data is there
    ASSERT_TRUE(GameRun::Until([] { return states::gameDataStatus() == GameDataStatus::Loaded; }));
    Reach(6, 1);
    // With six stages cleared the map offers the next one, id 6, and not the 12 that the player
    // before had selected.
    EXPECT_EQ(Lobby_map::selected_stageId(), 6);
    EXPECT_EQ(Dialog_sweep::selected_count, 1);
    Lobby_map::selected_map_type = "challenge_part";
    // The last cleared id is 5, so the new draw must come from below it.
    EXPECT_LT(Lobby_map::selected_stageId(), 6);
}

TEST_F(StageMap, SaysWhatStandsInTheWayOfABattle) {
    const struct {
        int cleared, level;
        const char* type;
        const char* refusal;
    } cases[] = {
        {20, 9, "boss", "Needs player level 10"},
        {9, 1, "infinite", "Clear 10 stages first (Normal)"},
        {14, 1, "challenge_part", "Clear 15 stages first (Normal)"},
        {29, 1, "challenge_artifact", "Clear 30 stages first (Normal)"},
        {150, 1, "tiny", "Not open yet. The builders are on it!"},
    };
    Lobby_map::Show();
    for (const auto& c : cases) {
        Reach(c.cleared, c.level);
        Lobby_map::selected_map_type = c.type;
        // -1 is no stage id, so no case inherits a selection from the one before.
        Lobby_map::Set_selected_stageId(-1);
        EXPECT_EQ(Refusal(), c.refusal) << c.type;
    }
    TimeManager_stamp::Check("LASTTIME_STONEDEATH_CHARGED_TIME");
    // The last case of the table is still in force and would answer "Not open yet". Too few stones
    // are reported ahead of that, and the empty slot in the deck ahead of the stones, which shows
    // the order of the checks.
    Own("stone_death", 9);
    EXPECT_EQ(Refusal(), "Not enough death stones");
    userData::Set_towerUniqueId_toCurrentDeck(4, -1);
    EXPECT_EQ(Refusal(), "Your deck has an empty slot. Fill it before the battle!");
    EXPECT_FALSE(states::isIngamePlay);
}

TEST_F(StageMap, StaysWhenAnotherWindowWasOpenedAfterThePress) {
    Lobby_map::Show();
    // The press is still being worked on when the info window opens, as no frame passes between
    // the two calls. The battle must then not start behind that window.
    Lobby_map::Press_battle().Detach();
    Lobby_map::Press_info();
    GameRun::Pass(1);
    EXPECT_FALSE(states::isIngamePlay);
}

// The map stands behind the rewards when a battle's experience comes.
TEST_F(StageMap, ShowsTheBossesOnceTheLevelIsReached) {
    Reach(5, 9);
    Lobby_map::Show();
    EXPECT_FALSE(GameRun::Shows("map/layout/tap/btn_boss"));
    // A full level's worth of experience lifts level 9 to 10, where the bosses open. The map isn't
    // shown again in between, so the open window has to update itself.
    Lobby_account::Increase_exp(Lobby_account::exp_max());
    EXPECT_TRUE(GameRun::Shows("map/layout/tap/btn_boss"));
}

TEST_F(StageMap, EndsTheRestOfAChallengeForOnePayment) {
    Reach(30, 1);
    // Stamps the challenge as played just now, which begins its rest.
    TimeManager_stamp::Check("challenge_artifact");
    // One gem short of the price of 3000, so the first unlock must leave the lock in place.
    Own("gem", 2999);
    OpenSpecial(4);
    GameRun::TakePicture("stage_map_rest");
    EXPECT_EQ(Refusal(), "This challenge is taking a nap. Come back later!");
    Lobby_map_special::Press_unlock().Detach();
    GameRun::Pass(1);
    EXPECT_TRUE(GameRun::Shows("layout_special/thumb/lock/btn_refresh"));

    Own("gem", 9500);
    // 9500 gems would pay for all three presses and leave 500. That 6500 remain proves that only
    // one was charged.
    for (int press = 0; press < 3; ++press) Lobby_map_special::Press_unlock().Detach();
    GameRun::Pass(2);
    EXPECT_EQ(Owned("gem"), 6500);
    EXPECT_FALSE(GameRun::Shows("layout_special/thumb/lock"));

    Own("stone_death", 0);  // a special map costs none
    EXPECT_EQ(Refusal(), "");
    EXPECT_TRUE(states::isIngamePlay);
}

TEST_F(StageMap, SavesAPaidEndOfRestThoughAnotherCallHasFailed) {
    Reach(30, 1);
    TimeManager_stamp::Check("challenge_artifact");
    Own("gem", 3000);
    OpenSpecial(4);
    Lobby_map_special::Press_unlock().Detach();
    // Saving is blocked after the press, while the payment is still on its way. The end of the
    // rest that it buys has to be saved all the same.
    userData_transfer::BlockSaveAndUploadByServerResult();
    // The state saved before the payment went through; if it is still the same afterwards, the
    // paid unlock was not stored.
    const std::string resting = userData_transfer::LoadLocal("process").blob;
    GameRun::Pass(2);
    EXPECT_EQ(Owned("gem"), 0);
    EXPECT_TRUE(TimeManager_stamp::isFinish("challenge_artifact", config_cooltime::challenge_artifact()));
    EXPECT_NE(userData_transfer::LoadLocal("process").blob, resting);
}

TEST_F(StageMap, KeepsTheSizeOfItsBreathingButtonsUnderAFinger) {
    Lobby_map::Show();
    for (const char* path : {"btns_main/btn_map", "window/map/layout/btns/btn_battle"}) {
        engine::Node& node = engine::Scene::Get(path);
        // Holds the button for a second and lets it go for another, so the scale is measured after
        // the release.
        for (const bool isHeld : {true, false}) {
            node.Get<engine::Button>().SetHeld(isHeld);
            GameRun::Pass(1);
        }
        // The margin leaves room for the breathing itself, which keeps the scale moving around 1.
        EXPECT_NEAR(node.Scale().x, 1, 0.05) << path;
    }
}

TEST_F(StageMap, SetsTheNextFiveMinutesAsTheEndlessGoal) {
    // The goal is the next multiple of five minutes above the record in seconds: 899 is just under
    // 15 minutes and gives "15 min", while 900 has reached it and gives "20 min".
    const std::pair<int, const char*> cases[] = {
        {0, "5 min"}, {299, "5 min"}, {300, "10 min"}, {899, "15 min"}, {900, "20 min"}};
    for (const auto& [record, goal] : cases) {
        userData::Set_record("infinite", record);
        OpenSpecial(0);
        // Until the first five minutes are reached the goal stands in the "current" row,
        // afterwards in "next".
        const std::string path =
            record < 300 ? "info_reward_time/mission/current/t_min" : "info_reward_time/mission/next/t_min";
        EXPECT_TRUE(GameRun::Shows(path)) << record;
        EXPECT_EQ(Words(path), goal);
    }
}

TEST_F(StageMap, TellsOfTheBoxesThatVictoriesBring) {
    for (const char* map_type : {"tiny", "boss", "infinite", "challenge_tower", "challenge_part",
                                 "challenge_artifact", "challenge_magicstone"}) {
        Dialog_infoMap::Show({map_type});
        const std::string words = Words("dialog_infoMap/layout/desc_rewards/t");
        Dialog_infoMap::Hide();
        std::set<std::string> told, brought;
        for (const std::string& box : json_resource::box_keys()) {
            if (words.find(json_resource::name(box)) != std::string::npos) told.insert(box);
        }
        // A hundred victories give boxes that come only now and then a chance to appear.
        for (int victory = 0; victory < 100; ++victory) {
            for (const Reward_record& reward : Rewards_battle::Get_stageClear(map_type)) {
                // Other kinds of reward are left out, but a resource that is no box does count and
                // would make the sets differ.
                if (IsResourceReward(reward)) brought.insert(json_resource::key(reward.Int("item_id")));
            }
        }
        EXPECT_EQ(brought, told) << map_type;
    }
}

TEST_F(StageMap, AnEnemysSheetTellsWhatToExpect) {
    const struct {
        const char* enemy;
        const char* row;
        const char* words;
    } cases[] = {
        {"shambler", "move_type", "Ground"},  {"bat", "move_type", "Air"},
        {"mole", "move_type", "Underground"}, {"mole", "hp", "Low"},
        {"mole", "move_speed", "Slow"},       {"shieldback", "resistance", "Bow Tower"},
        {"shieldback", "weak", "Cannon"},     {"ninja", "dodge", "Bow Tower"},
        {"snowimp", "immunity", "Freeze"},
    };
    for (const auto& c : cases) {
        Dialog_enemyDetail::Show(json_enemy::Get_id(c.enemy));
        const std::string row = std::string("dialog_enemyDetail/layout/skill/") + c.row;
        EXPECT_TRUE(GameRun::Shows(row)) << c.enemy;
        const std::string told = Words(row + "/t_value");
        // Searches within the text, as a row may name more than the one word that is looked for.
        EXPECT_NE(told.find(c.words), std::string::npos) << c.enemy << ", " << c.row << ": " << told;
        Dialog_enemyDetail::Hide();
        GameRun::Pass(0.5f);
    }
}

class StageMapLanguages : public StageMap, public testing::WithParamInterface<DeviceLanguage> {
protected:
    void SetUp() override {
        // The device language has to be set before the base class starts the game, which then
        // comes up in it.
        GetParam().Set();
        StageMap::SetUp();
    }
    static void ExpectRoom(const std::string& window) {
        GameRun::Pass(0.4f);
        engine::Node& layout = engine::Scene::Get(window + "/layout");
        const engine::Rect panel = engine::ScreenRoot::PixelsOf(layout);
        // The part of the panel on the screen equals the whole panel only if nothing sticks out:
        // of one 560 wide, a screen of 540 would leave 540 and the two would differ.
        EXPECT_EQ(engine::Rect({0, 0}, engine::Display::Size()).Intersection(panel), panel) << window;
        for (const engine::Text* text : layout.FindAllBelow<engine::Text>()) {
            if (!text->IsRunning()) continue;
            EXPECT_TRUE(text->Fits()) << text->Path() << " cuts off \"" << text->GetText() << "\"";
        }
    }
    static void LookInto(const std::string& name) {
        ExpectRoom("window/map");
        GameRun::TakePicture("stage_map_" + name + "_" + GetParam().code);
        Lobby_map::Press_info();
        ExpectRoom("dialog_infoMap");
        Dialog_infoMap::Hide();
    }
};

TEST_P(StageMapLanguages, HavePlaceForEverything) {
    engine::Display::SetSize(540, 1200);
    Reach(20, 9);
    // Puts one challenge to rest, so the tour also measures a special page with its lock and the
    // words on it.
    TimeManager_stamp::Check("challenge_tower");
    Lobby_map::Show();
    Lobby_map::Set_stagePrevious();
    LookInto("tiny");
    Lobby_map::Press_tap("boss");
    LookInto("boss");
    for (int page = 0; page < Lobby_map_special::pageCount; ++page) {
        OpenSpecial(page);
        // The selected type names the picture, so each page gets one of its own.
        LookInto(Lobby_map::selected_map_type);
    }
    // Goes through every enemy of the table, as the length of the texts differs from sheet to
    // sheet.
    for (const int enemy_id : json_enemy::data.Ids()) {
        Dialog_enemyDetail::Show(enemy_id);
        ExpectRoom("dialog_enemyDetail");
        Dialog_enemyDetail::Hide();
    }
}

// Makes one test for each device language, named after its code.
INSTANTIATE_TEST_SUITE_P(All, StageMapLanguages, allLanguages(), languageCode);

}  // namespace
