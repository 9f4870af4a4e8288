/*
 * Feeds JSON texts to json::ParsingJson and reads them back through the accessors of the content
 * tables. The tables are global, so a test loads the rows that it is going to ask for. Broken
 * content shows in three ways: a complaint in the log with a default in place of the cell, a
 * result of false when the whole text can't be read, or an exception where going on would change
 * the game. The fixture listens to the log and collects whatever is above Info.
 */
#include "data/json.h"

#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "app/configs.h"
#include "backend/firebase_store_config.h"
#include "data/Cells.h"
#include "data/json_artifact.h"
#include "data/json_config.h"
#include "data/json_enemy.h"
#include "data/json_language.h"
#include "data/json_magicstone.h"
#include "data/json_notice.h"
#include "data/json_rank.h"
#include "data/json_resource.h"
#include "data/json_shop.h"
#include "data/json_skill.h"
#include "data/json_unit.h"
#include "data/json_unit_upgrade.h"
#include "data/json_wave.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/loop/Loop.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

using Texts = std::vector<std::string>;
using Ids = std::vector<int>;

// Collects what the log says about broken content.
class JsonTest : public testing::Test {
protected:
    JsonTest() {
        engine::Files::SetDataFolder(folder.path);
        engine::Log::SetListener([this](engine::Log::Level level, std::string_view text) {
            if (level != engine::Log::Level::Info) complaints.emplace_back(text);
        });
    }
    // The listener points at this fixture; left in place, the next message would go into a
    // destroyed list.
    ~JsonTest() override { engine::Log::SetListener({}); }

    bool HasComplaint(const std::string& text) const {
        for (const std::string& complaint : complaints) {
            if (complaint.find(text) != std::string::npos) return true;
        }
        return false;
    }

    static bool LoadTable(const std::string& table, const std::string& rows) {
        return json::ParsingJson("data", "{\"" + table + "\": [" + rows + "]}");
    }

    TemporaryFolder folder;
    Texts complaints;
};

DateTime day(int year, unsigned month, unsigned day) {
    return std::chrono::sys_days(std::chrono::year(year) / std::chrono::month(month) / std::chrono::day(day));
}

}  // namespace

TEST_F(JsonTest, TheGamesOwnContentLoadsWithoutAComplaint) {
    ServerResult settings = ServerResult::Fail;
    ServerResult result = ServerResult::Fail;
    const auto run = [&]() -> engine::Task<> {
        settings = co_await firebase_store_config::Get_configsAll("live");
        result = co_await json::DownloadAndParse_Async();
    };
    const engine::Task<> start = run();
    // At most 10000 steps of 0.02 seconds, 200 seconds of loop time, so a start that hangs ends
    // too. The results begin as Fail, so an unfinished start fails the test.
    for (int i = 0; i < 10000 && !start.IsDone(); ++i) engine::Loop::Step(0.02f);
    EXPECT_EQ(settings, ServerResult::Success);
    EXPECT_EQ(result, ServerResult::Success);
    EXPECT_EQ(complaints, Texts{});

    // New players get these.
    for (const int id : {0, 6, 7, 10, 8}) EXPECT_NE(json_unit::name(id), "");
    EXPECT_EQ(json_unit::type(100), "lifetower");
    EXPECT_EQ(json_wave::data.At("tiny").size(), 150u);
    EXPECT_EQ(json_wave::data.At("boss").size(), 15u);
    EXPECT_GT(json_config::Get_abnormalAmount("dia"), 0);
    EXPECT_FALSE(json_notice::ids.empty());
    EXPECT_NE(json::strUI_system(1), "");
    EXPECT_EQ(complaints, Texts{});

    json::CheckJson();
    // CheckJson may complain, but only about keys that are valid skill keys. The key is cut out
    // between the mark and the next " |".
    for (const std::string& complaint : complaints) {
        const std::string mark = "ERROR KEY : ";
        const size_t key = complaint.find(mark) + mark.size();
        EXPECT_TRUE(json_skill::Is_validSkillKey(complaint.substr(key, complaint.find(" |") - key)))
            << complaint;
    }
}

TEST_F(JsonTest, ARepeatedIdIsNamedAndTheFirstRowCounts) {
    // Two artifacts with the id 5: the load goes on with a complaint, and atk from the first row
    // wins over hp.
    EXPECT_TRUE(LoadTable("artifact", R"({"id": "5", "use": "1", "stat_key": "atk"},
                                         {"id": "5", "use": "1", "stat_key": "hp"})"));
    EXPECT_TRUE(HasComplaint("table \"artifact\", row \"5\""));
    EXPECT_EQ(json_artifact::stat_key(5), "atk");
}

TEST_F(JsonTest, ARepeatedIdThatWouldChangeTheGameEndsTheStart) {
    const std::string row = R"({"id": "5", "use": "1", "enemy_key": "orc"})";
    // Caught by hand, because the message is compared too: it has to lead to the table and the
    // row.
    try {
        LoadTable("enemy", row + "," + row);
        FAIL();
    } catch (const TableError& error) {
        EXPECT_STREQ(error.what(), "table \"enemy\", row \"5\": \"5\" stands there twice");
    }
    EXPECT_THROW(json::ParsingJson("language", R"({"ui": [{"key": "1"}, {"key": "1"}]})"), TableError);
}

TEST_F(JsonTest, ATextInANumberCellIsNamedAndReadsAsZero) {
    // Only hp brings a complaint. A comma counts as a decimal point, so "1,5" is 1.5, and an empty
    // dir is allowed and reads as -1.
    LoadTable("unit", R"({"id": 1, "use": 1, "tower_key": "bow", "hp": "strong", "atk": "1,5", "dir": ""})");
    EXPECT_EQ(complaints.size(), 1u);
    EXPECT_TRUE(HasComplaint("table \"unit\", row \"1\", column \"hp\": \"strong\""));
    EXPECT_EQ(json_unit::hp(1), 0);
    EXPECT_EQ(json_unit::atk(1), 1.5f);
    EXPECT_EQ(json_unit::dirWay(1), -1);
}

TEST_F(JsonTest, UnreadableFilesAreRefused) {
    EXPECT_FALSE(json::ParsingJson("data", "  \n"));
    EXPECT_FALSE(json::ParsingJson("data", "null"));
    EXPECT_FALSE(json::ParsingJson("data", "{\"unit\": [" + std::string(500, 'x')));
    // The log shows the first 200 characters: 10 up to the bracket and 190 of the 500 x. One x
    // more would mean a longer preview.
    EXPECT_TRUE(HasComplaint("preview: {\"unit\": [" + std::string(190, 'x')));
    EXPECT_FALSE(HasComplaint(std::string(191, 'x')));
}

TEST_F(JsonTest, TextsFallBackToEnglishWhereTheyAreEmpty) {
    json::ParsingJson("language",
                      R"({"ui": [{"key": "1", "english": "Bow", "korean": "활", "japanese": ""}]})");
    userData::Set_language("kr");
    EXPECT_EQ(json::strUI(1), "활");
    // Japanese has an empty cell and falls back to English; a language whose column is missing
    // doesn't, and gives an empty text.
    EXPECT_EQ(json::strUI_fixedLanguage(1, "jp"), "Bow");
    EXPECT_EQ(json::strUI_fixedLanguage(1, "fr"), "");  // no such column
    EXPECT_EQ(json::strUI(2), "");
    EXPECT_THROW(json::strUI_fixedLanguage(1, "xx"), MissingKey);
}

TEST_F(JsonTest, TowersKnowTheirStatsTargetsAndUpgrades) {
    json::ParsingJson("data", R"({
        "unit": [{"id": "3", "use": "1", "tower_key": "bow", "hp": "10", "range": "0", "enemy_count": "2",
                  "crit_chance": "25%", "target_air": "1", "target_underground": "1", "buff": "1",
                  "upgrade_0": "more", "upgrade_0_target": "bow,all", "upgrade_2": "more",
                  "upgrade_2_target": "all,ice", "price_upgrade_0": "4", "upgrade_level": "more"},
                 {"id": "3", "use": "1", "tower_key": "sword"},
                 {"id": "4", "use": "", "tower_key": "unused"},
                 {"id": "100", "use": "1", "tower_key": "life", "type": "lifetower"}],
        "upgrade": [{"id": "9", "use": "1", "key": "more", "stat_key": "atk", "stat_amount": "12.5%"}],
        "artifact": [{"id": "1", "use": "1", "target_tower_key": "bow,all, bow,nobody"}]})");
    EXPECT_EQ(json_unit::ids_unit, Ids{3});
    EXPECT_EQ(json_unit::ids_lifetower, Ids{100});
    // A stat of 0 such as range is left out, and crit_chance goes by the name critical_rate.
    EXPECT_EQ(json_unit::Get_stat_keys(3), (Texts{"hp", "critical_rate", "enemy_count"}));
    EXPECT_EQ(json_unit::Get_stat_amount(3, "critical_rate"), 0.25f);
    EXPECT_EQ(json_unit::target_type(3), (Texts{"air", "underground"}));
    // The targets of the upgrades come in one list, each once: bow and all from upgrade 0, ice
    // from upgrade 2.
    EXPECT_EQ(*json_unit::Get_buffTargetTowers(3), (Texts{"bow", "all", "ice"}));
    EXPECT_EQ(json_unit::Get_buffTargetTowers(100), nullptr);

    // A row that was left out still lends its key to the first one, but the key is no valid tower.
    EXPECT_EQ(json_unit::Get_id("sword"), 3);
    EXPECT_FALSE(json_unit::IsValid_towerKey("sword"));
    EXPECT_THROW(json_unit::Get_id("unused"), MissingKey);
    EXPECT_EQ(json_unit::tower_key(4), "");

    const std::vector<UpgradeCard> cards = json_unit::getIngame_upgradeCards(3);
    // Upgrade 1 has no cell but still takes up a card, an empty one, so that a card's index stays
    // the number of its upgrade.
    ASSERT_EQ(cards.size(), 3u);
    EXPECT_EQ(cards[0].id, 9);
    EXPECT_EQ(cards[0].price, 4);
    EXPECT_TRUE(cards[1].IsEmpty());
    EXPECT_EQ(json_unit::getUpgradePriceIngame(3, 1), -1);
    EXPECT_EQ(json_unit::getUpgradePriceIngame(3, 3), 10);
    // upgrade_level names the upgrade row 9, whose 12.5% is 0.125 as a number and 12.5 as a text,
    // without the sign.
    EXPECT_EQ(json_unit::level_reward_amount(3), 0.125f);
    EXPECT_EQ(json_unit_upgrade::Get_strAmount(9), "12.5");
    // The repeated bow counts once in spite of its space, all becomes ID_ALL, and a key without a
    // tower is dropped.
    EXPECT_EQ(json_artifact::target_tower_ids(1), (Ids{3, configs::ID_ALL}));
}

TEST_F(JsonTest, EnemiesKnowWhatTheyBearAndSpawn) {
    json::ParsingJson("data", R"({
        "unit": [{"id": "3", "use": "1", "tower_key": "bow"}, {"id": "7", "use": "1", "tower_key": "ice"}],
        "enemy": [{"id": "1", "use": "1", "enemy_key": "orc", "move_speed": "12", "air": "1", "underground": "1",
                   "resist": "3_50%, 7", "immunity": "ice_30%,stun", "group": "3", "spawn_die": "bat_3_50%",
                   "spawn_born": "egg_1"},
                  {"id": "2", "use": "1", "enemy_key": "bat", "spawn_hit": "5_orc_2"}]})");
    // Speeds are written in tenths: 12 in the table is 1.2.
    EXPECT_FLOAT_EQ(json_enemy::move_speed(1), 1.2f);
    EXPECT_EQ(json_enemy::Get_moveType(1), "air");
    EXPECT_EQ(json_enemy::Get_moveType(99), "ground");
    // "3_50%, 7" holds tower ids: half against 3, which is bow, and the full 1 against 7, since no
    // rate is given.
    EXPECT_EQ(json_enemy::Get_resist_byEnemyId("bow", 1), 0.5f);
    EXPECT_EQ(json_enemy::Get_resist_byEnemyId("ice", 1), 1);
    EXPECT_EQ(json_enemy::Get_resist_byEnemyId("nobody", 2), 0);
    EXPECT_FALSE(json_enemy::Is_weak_to("nobody", 1));
    EXPECT_FLOAT_EQ(json_enemy::Get_immunity_byEnemyId("ice", 1), 0.3f);
    EXPECT_EQ(json_enemy::Get_immunity_byEnemyId("stun", 1), 1);
    // Three cases: the cell's 3, then 0 when the row has no such cell, and 1 for an enemy that
    // isn't in the table.
    EXPECT_EQ(json_enemy::Get_groupCount(1), 3);
    EXPECT_EQ(json_enemy::Get_groupCount(2), 0);
    EXPECT_EQ(json_enemy::Get_groupCount(99), 1);

    // "bat_3_50%" is read as enemy, count and share of hp. For a hit the number of hits stands in
    // front, as the 5 in "5_orc_2".
    const SpawnRule& dying = json_enemy::Get_spawn_enemy(1);
    EXPECT_EQ(dying.timing + dying.enemy_key, "diebat");
    EXPECT_EQ(dying.count, 3);
    EXPECT_EQ(dying.hp_rate, 0.5f);
    const SpawnRule& hit = json_enemy::Get_spawn_enemy(2);
    EXPECT_EQ(hit.timing + hit.enemy_key, "hitorc");
    EXPECT_EQ(hit.hits, 5);
    EXPECT_FALSE(json_enemy::Has_spawn(99));
}

TEST_F(JsonTest, CellsWithRulesOfTheirOwn) {
    json::ParsingJson("data", R"({
        "wave_infinite": [{"id": "0"}],
        "wave_boss": [{"id": "2", "default_enemy_first": ""}, {"id": "5"}, {"id": "1"}],
        "resource": [{"id": "1", "use": "1", "key": "box_part", "type": "box", "result_amount": "3~5"},
                     {"id": "2", "use": "1", "key": "powder_wood", "type": "material", "result_amount": "7"},
                     {"id": "3", "use": "1", "key": "gem", "type": "resource", "result_amount": "1-2~3"}],
        "shop": [{"id": "1", "use": "1", "cooltime": "", "price_type": "gem", "price_amount": "1 000",
                  "price_amount_discount": "", "limit_count": "", "limit_day": "2025 0131", "reward": "",
                  "reward_1": "gem_5", "reward_2": "", "reward_3": "part"}],
        "magicstone": [{"id": "1", "use": "1", "attribute": "fire", "stat_key": "a tk", "stat_amount": "15 %",
                        "grade_5": "skill_fire"}],
        "skill": [{"id": "1", "use": "1", "skill_key": "burn", "amount": "30%", "target_tower_key": ""}],
        "rank": [{"channel": "3", "date": "2025.1.1"}, {"channel": "1", "date": "2024.01.01"},
                 {"channel": "2", "date": "24.6.1"}, {"channel": "2", "date": "20.1.1"}],
        "config": [{"key": "tp_weight", "value": "2"}, {"key": "tp_weight", "value": "3"},
                   {"key": "boss_hp_weight_mini", "value": "1,25"}]})");
    EXPECT_EQ(json_wave::fixed_enemy_waves("infinite", 0).size(), 40u);
    EXPECT_EQ(json_wave::default_enemies_first("boss", 2), Ids{0});
    EXPECT_FALSE(json_wave::isDefatultEnemyFirst("infinite", 0));
    // The largest id counts, not the last row: the rows stand as 2, 5, 1.
    EXPECT_EQ(json_wave::last_stage_id("boss"), 5);

    // A range is written 3~5; a single 7 serves as the lower end too, and a lower end that is no
    // number, such as 1-2, reads as 0.
    EXPECT_EQ(json_resource::Get_result_amount_max(1), 5);
    EXPECT_EQ(json_resource::Get_result_amount_min(2), 7);
    EXPECT_EQ(json_resource::Get_result_amount_min(3), 0);
    EXPECT_EQ(json_resource::powder_ids, json_resource::material_ids);

    // An empty cooltime means a whole day, 24 * 3600 seconds.
    EXPECT_EQ(json_shop::cooltime(1), 86400);
    EXPECT_EQ(json_shop::price_amount(1), "1000");
    EXPECT_EQ(json_shop::limit_day(1), day(2025, 1, 31));
    EXPECT_EQ(json_shop::raw_rewards(1), (Texts{"gem_5", "part"}));

    EXPECT_EQ(json_magicstone::stat_key(1), "atk");
    EXPECT_FLOAT_EQ(json_magicstone::stat_amount(1), 0.15f);
    EXPECT_EQ(json_magicstone::skill_type(1, 5), "skill");
    EXPECT_EQ(json_magicstone::skill_type(1, 0), "stat");
    EXPECT_EQ(json_magicstone::Get_skillKey(1, 0), "ER:0");

    EXPECT_EQ(json_skill::Get_strAmount("burn"), "30%");
    EXPECT_FLOAT_EQ(json_skill::Get_amount("burn"), 0.3f);
    // An empty cell gives a list with one empty text, while a missing column gives no list at all.
    EXPECT_EQ(*json_skill::Get_targetTowerKeys("burn"), Texts{""});
    EXPECT_EQ(json_skill::Get_targetEnemyKeys("burn"), nullptr);
    EXPECT_EQ(json_skill::Get_amount("unknown"), -1);

    // The channel is the one whose date came last before the day asked for: 24.6.1 is June 2024,
    // so channel 2 holds in July. Its second row, 20.1.1, doesn't count, or the end of 2023 would
    // give 2 and not 0.
    EXPECT_EQ(json_rank::Get_channel(day(2024, 7, 15)), 2);
    EXPECT_EQ(json_rank::Get_channel(day(2025, 1, 1) + std::chrono::hours(9)), 3);
    EXPECT_EQ(json_rank::Get_channel(day(2023, 12, 31)), 0);

    EXPECT_EQ(json_config::Get_tpWeight(), 2);
    // The map type tiny finds its weight under the name mini; without a row, special gets 15,
    // whereas a missing wave weight throws.
    EXPECT_EQ(json_config::Get_bossHpWeight("tiny"), 1.25f);
    EXPECT_EQ(json_config::Get_bossHpWeight("special"), 15);
    EXPECT_THROW(json_config::Get_waveHpWeight("tiny"), MissingKey);
}
