/*
 * Loads game tables and checks what the lookups give back, down to defaults for empty cells,
 * missing columns and unknown ids. The first test fetches the real content through the event loop;
 * the others hand small JSON texts to json::ParsingJson and then ask the json_ classes, which
 * share their tables as static state. The fixture gathers log lines above Info level, so a test
 * can tell content that loads quietly from content that loads with a complaint, is refused with
 * false, or throws TableError or MissingKey.
 */
#include "data/json.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "TemporaryFolder.h"
#include "app/config/config_limit.h"
#include "app/config/configs.h"
#include "app/tool/tool.h"
#include "backend/documents/firebase_store_config.h"
#include "data/battle/json_buffcard.h"
#include "data/battle/json_config.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_skill.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/battle/json_wave.h"
#include "data/items/json_artifact.h"
#include "data/items/json_enhance.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "data/items/json_price_magicstone_slot_upgrade.h"
#include "data/items/json_resource.h"
#include "data/items/json_totem.h"
#include "data/progress/json_pass.h"
#include "data/progress/json_pass_quest.h"
#include "data/progress/json_quest.h"
#include "data/progress/json_rank.h"
#include "data/progress/json_routineEvent.h"
#include "data/progress/json_routineEvent_quest.h"
#include "data/progress/json_tutorial.h"
#include "data/reading/Cells.h"
#include "data/shop/json_chain_package.h"
#include "data/shop/json_product.h"
#include "data/shop/json_shop.h"
#include "data/texts/json_language.h"
#include "data/texts/json_notice.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/loop/Loop.h"
#include "player/store/Record.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

using Texts = std::vector<std::string>;
using Ids = std::vector<int>;

// Collects what the log says about broken content.
class JsonTest : public testing::Test {
protected:
    // The listener holds a pointer to this fixture and writes into complaints, so it has to be
    // taken out again before the fixture goes.
    JsonTest() {
        engine::Files::SetDataFolder(folder.path);
        engine::Log::SetListener([this](engine::Log::Level level, std::string_view text) {
            if (level != engine::Log::Level::Info) complaints.emplace_back(text);
        });
    }
    // Runs before the members are destroyed, so no log line can reach a complaints list that is
    // already gone.
    ~JsonTest() override { engine::Log::SetListener({}); }

    // Matches a part of a line, so a test can name just the table, row or word it cares about.
    bool HasComplaint(const std::string& text) const {
        for (const std::string& complaint : complaints) {
            if (complaint.find(text) != std::string::npos) return true;
        }
        return false;
    }

    // Takes rows as bare JSON objects with commas between them and wraps them as the one table of
    // a "data" file. A TableError from the parser passes through to the caller.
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
    // Both start as Fail, so a coroutine that never gets to the assignment can't pass for a
    // success.
    ServerResult settings = ServerResult::Fail;
    ServerResult result = ServerResult::Fail;
    // The coroutine reads its captures through this lambda object, so run has to stay alive until
    // the task is done; calling a temporary lambda here would leave it with dangling references.
    const auto run = [&]() -> engine::Task<> {
        settings = co_await firebase_store_config::Get_configsAll("live");
        result = co_await json::DownloadAndParse_Async();
    };
    const engine::Task<> start = run();
    // The step limit turns a download that never finishes into a failed expectation instead of a
    // test that hangs.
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
    // Compared again, so that anything logged by the lookups since the last comparison shows up
    // here.
    EXPECT_EQ(complaints, Texts{});

    // CheckJson looks across tables, which loading them one by one does not cover; the next test
    // shows two complaints that come from it.
    json::CheckJson();
    EXPECT_EQ(complaints, Texts{});

    // The highest level id is included, so the table needs one row more than the constant says.
    for (int level = 0; level <= config_limit::MAGICSTONE_SLOT_LEVEL_ID_MAX; ++level) {
        EXPECT_GT(json_price_magicstone_slot_upgrade::price_element(level), 0) << level;
        EXPECT_GT(json_price_magicstone_slot_upgrade::price_magicscroll(level), 0) << level;
    }
    // Reward cells can yield an empty list without any error, as a count of 0 does in a later
    // test, so each level is asked for its rewards here.
    for (const int level : json_pass::data.Ids()) {
        for (const int track : {0, 1}) EXPECT_FALSE(json_pass::Get_rewards(track, level).empty()) << level;
    }
    for (const int step : json_chain_package::data.Ids()) {
        EXPECT_FALSE(json_chain_package::Get_rewards(step).empty()) << step;
    }
}

TEST_F(JsonTest, TheCheckNamesUnevenListsAndUnknownBonuses) {
    // The wave names two waves and two enemies but only one count. Artifact 1 points to the
    // upgrade key "more", which exists; artifact 2 points to "less", which doesn't.
    json::ParsingJson("data", R"({
        "wave_tiny": [{"id": "4", "fixed_wave": "2,3", "fixed_enemy": "1,1", "fixed_count": "5"}],
        "upgrade": [{"id": "1", "use": "1", "key": "more"}],
        "artifact": [{"id": "1", "use": "1", "upgrade_level": "more"},
                     {"id": "2", "use": "1", "upgrade_level": "less"}]})");
    json::CheckJson();
    // The whole list is compared, so artifact 1 must stay unnamed and the wave complaint must come
    // first.
    EXPECT_EQ(complaints, (Texts{"WAVE ERROR COUNT : tiny | stage id : 4",
                                 "ARTIFACT ERROR KEY : less | artifact id : 2"}));
}

TEST_F(JsonTest, EveryTableHasItsRuleForARepeatedId) {
    // One row has to suit tables keyed by id, by key or by channel, so all three hold "5". The
    // empty cells are there because some tables refuse a row whose columns are missing, as the
    // shop does in the last test.
    const std::string row = R"({"id": "5", "use": "1", "key": "5", "channel": "5", "date": "2025.1.1",
        "skill_key": "", "code": "", "attribute": "", "stat_key": "", "stat_amount": "", "cooltime": "",
        "price_type": "", "price_amount": "", "price_amount_discount": "", "limit_count": "", "limit_day": "",
        "reward": "", "reward_1": "", "reward_2": "", "reward_3": ""})";
    const std::string twice = row + "," + row;
    // These two take a repeated key without a word. For both, a later test shows that the first
    // row counts.
    for (const char* table : {"config", "rank"}) EXPECT_TRUE(LoadTable(table, twice));
    EXPECT_EQ(complaints, Texts{});
    // These load and return true, but the log names the table and row.
    for (const std::string table : {"artifact", "artifact_set", "totem", "part", "unit", "upgrade", "quest",
                                    "resource", "magicstone", "skill"}) {
        EXPECT_TRUE(LoadTable(table, twice));
        EXPECT_TRUE(HasComplaint("table \"" + table + "\", row \"5\"")) << table;
    }
    // These stop the load with an exception, so callers of ParsingJson have to expect TableError
    // as well as false.
    for (const char* table :
         {"enemy", "buffcard", "enhance", "shop", "stat", "tutorial", "pass", "pass_quest", "chainpack",
          "routine_event", "routine_event_quest", "product", "magicstone_slot_upgrade_price"}) {
        EXPECT_THROW(LoadTable(table, twice), TableError) << table;
    }
}

TEST_F(JsonTest, ARepeatedIdIsNamedAndTheFirstRowCounts) {
    EXPECT_TRUE(LoadTable("artifact", R"({"id": "5", "use": "1", "stat_key": "atk"},
                                         {"id": "5", "use": "1", "stat_key": "hp"})"));
    EXPECT_TRUE(HasComplaint("table \"artifact\", row \"5\""));
    EXPECT_EQ(json_artifact::stat_key(5), "atk");
}

TEST_F(JsonTest, ARepeatedIdThatWouldChangeTheGameEndsTheStart) {
    const std::string row = R"({"id": "5", "use": "1", "enemy_key": "orc"})";
    // Caught by hand because EXPECT_THROW would check only the type, and the message has to name
    // table, row and value. FAIL covers the case where nothing is thrown.
    try {
        LoadTable("enemy", row + "," + row);
        FAIL();
    } catch (const TableError& error) {
        EXPECT_STREQ(error.what(), "table \"enemy\", row \"5\": \"5\" stands there twice");
    }
    // Text tables follow the same strict rule, with the key column in place of the id.
    EXPECT_THROW(json::ParsingJson("language", R"({"ui": [{"key": "1"}, {"key": "1"}]})"), TableError);
}

TEST_F(JsonTest, ATextInANumberCellIsNamedAndReadsAsZero) {
    // Only "strong" may be complained about: a number may stand without quotes, "1,5" reads as 1.5
    // with the comma as decimal point, and an empty direction becomes -1.
    LoadTable("unit", R"({"id": 1, "use": 1, "tower_key": "bow", "hp": "strong", "atk": "1,5", "dir": ""})");
    EXPECT_EQ(complaints.size(), 1u);
    EXPECT_TRUE(HasComplaint("table \"unit\", row \"1\", column \"hp\": \"strong\""));
    EXPECT_EQ(json_unit::hp(1), 0);
    EXPECT_EQ(json_unit::atk(1), 1.5f);
    EXPECT_EQ(json_unit::dirWay(1), -1);
}

TEST_F(JsonTest, ATextInPlaceOfANumberIsNamedInsideCellsToo) {
    // Each bad word sits in a different kind of cell: a tower id in weak, a rate in resist, a
    // count in spawn_die, the upper end of a range, and a config value.
    json::ParsingJson("data", R"({
        "enemy": [{"id": "1", "use": "1", "enemy_key": "orc", "weak": "bow_50%", "resist": "3_half",
                   "spawn_die": "bat_many"},
                  {"id": "2", "use": "1", "enemy_key": "bat", "spawn_hit": "5_orc"}],
        "resource": [{"id": "1", "use": "1", "key": "box", "result_amount": "3~more"}],
        "config": [{"key": "tp_weight", "value": "plenty"}]})");
    for (const std::string word : {"bow", "half", "many", "more", "plenty"}) {
        EXPECT_TRUE(HasComplaint('"' + word + "\" is not a number")) << word;
    }
    // A spawn rule that makes no sense troubles its own enemy only.
    EXPECT_TRUE(HasComplaint("row \"2\", column \"spawn_hit\""));
    // Has_spawn stays true although "5_orc" lacks the third part that "5_orc_2" has in a later
    // test, so Has_spawn alone doesn't promise that Get_spawn_enemy will find a rule.
    EXPECT_TRUE(json_enemy::Has_spawn(2));
    EXPECT_THROW(json_enemy::Get_spawn_enemy(2), MissingKey);
}

TEST_F(JsonTest, UnreadableFilesAreRefused) {
    // The number is too large for a double, which refuses the whole file rather than just the
    // cell.
    EXPECT_FALSE(json::ParsingJson("data", R"({"unit": 1e999})"));
    // Each syllable takes three bytes in UTF-8. The preview ends after 200 characters, not 200
    // bytes, so it never cuts through one; the 201st is left out.
    std::string korean;
    for (int i = 0; i < 200; ++i) korean += "활";
    EXPECT_FALSE(json::ParsingJson("data", korean + "활"));
    EXPECT_TRUE(complaints.back().ends_with("preview: " + korean));
    EXPECT_FALSE(json::ParsingJson("data", "  \n"));
    EXPECT_FALSE(json::ParsingJson("data", "null"));
    EXPECT_FALSE(json::ParsingJson("data", "{\"unit\": [" + std::string(500, 'x')));
    // The opening {"unit": [ takes 10 of the 200 characters, which leaves room for 190 of the x.
    EXPECT_TRUE(HasComplaint("preview: {\"unit\": [" + std::string(190, 'x')));
    EXPECT_FALSE(HasComplaint(std::string(191, 'x')));
}

TEST_F(JsonTest, TextsFallBackToEnglishWhereTheyAreEmpty) {
    json::ParsingJson("language",
                      R"({"ui": [{"key": "1", "english": "Bow", "korean": "활", "japanese": ""}]})");
    userData::Set_language("kr");
    EXPECT_EQ(json::strUI(1), "활");
    // The Japanese cell is there but empty, so the English text steps in.
    EXPECT_EQ(json::strUI_fixedLanguage(1, "jp"), "Bow");
    EXPECT_EQ(json::strUI_fixedLanguage(1, "fr"), "");  // no such column
    // An unknown key gives an empty text rather than an exception, and leaves a line ending in
    // STR2 in tool::messages.
    EXPECT_EQ(json::strUI(2), "");
    EXPECT_TRUE(std::ranges::any_of(tool::messages, [](const auto& line) { return line.ends_with("STR2"); }));
    // Unlike "fr", which just gives an empty text, this code makes the lookup throw.
    EXPECT_THROW(json::strUI_fixedLanguage(1, "xx"), MissingKey);
}

TEST_F(JsonTest, TowersKnowTheirStatsTargetsAndUpgrades) {
    // The four tower rows cover a normal row, a repeat of its id, a row not in use and a life
    // tower. The upgrade and artifact rows refer to towers and upgrades by key, not by id.
    json::ParsingJson("data", R"({
        "unit": [{"id": "3", "use": "1", "tower_key": "bow", "hp": "10", "range": "0", "enemy_count": "2",
                  "crit_chance": "25%", "target_air": "1", "target_underground": "1", "buff": "1",
                  "upgrade_0": "more", "upgrade_0_target": "bow,all", "upgrade_2": "more",
                  "upgrade_2_target": "all,ice", "price_upgrade_0": "4", "upgrade_max_0": "5",
                  "upgrade_max_2": "3", "price_install": "2", "limit_install": "12", "part_slot": "6",
                  "place_width": "8", "upgrade_level": "more"},
                 {"id": "3", "use": "1", "tower_key": "sword"},
                 {"id": "4", "use": "", "tower_key": "unused"},
                 {"id": "100", "use": "1", "tower_key": "life", "type": "lifetower"}],
        "upgrade": [{"id": "9", "use": "1", "key": "more", "stat_key": "atk", "stat_amount": "12.5%"}],
        "artifact": [{"id": "1", "use": "1", "target_tower_key": "bow,all, bow,nobody"}]})");
    // Id 3 is listed once despite its second row, 4 is left out because its use cell is empty, and
    // 100 goes to the other list because of its type.
    EXPECT_EQ(json_unit::ids_unit, Ids{3});
    EXPECT_EQ(json_unit::ids_lifetower, Ids{100});
    // A range of "0" doesn't count as a stat, and the crit_chance column is reported under the
    // name critical_rate.
    EXPECT_EQ(json_unit::Get_stat_keys(3), (Texts{"hp", "critical_rate", "enemy_count"}));
    EXPECT_EQ(json_unit::Get_stat_amount(3, "critical_rate"), 0.25f);
    EXPECT_EQ(json_unit::target_type(3), (Texts{"air", "underground"}));
    // Joins the targets of all upgrade slots in order of first appearance: "bow,all" and "all,ice"
    // share "all", which is kept once.
    EXPECT_EQ(*json_unit::Get_buffTargetTowers(3), (Texts{"bow", "all", "ice"}));
    // A null pointer means the tower buffs nobody, so callers have to check before reading the
    // list.
    EXPECT_EQ(json_unit::Get_buffTargetTowers(100), nullptr);
    EXPECT_EQ((Ids{json_unit::price_spawn(3), json_unit::limit_install_count(3),
                   json_unit::part_slot_count(3), json_unit::place_width(3)}),
              (Ids{2, 12, 6, 8}));

    // A row that was left out still lends its key to the first one, but the key is no valid tower.
    EXPECT_EQ(json_unit::Get_id("sword"), 3);
    EXPECT_FALSE(json_unit::IsValid_towerKey("sword"));
    EXPECT_THROW(json_unit::Get_id("unused"), MissingKey);
    // An id that wasn't loaded gives an empty key here, while asking for the id of an unknown key
    // throws.
    EXPECT_EQ(json_unit::tower_key(4), "");

    const std::vector<UpgradeCard> cards = json_unit::getIngame_upgradeCards(3);
    // One card for each slot from 0 to 2, so the index stays the slot number; slot 1 has no
    // upgrade and holds an empty card instead of being skipped.
    ASSERT_EQ(cards.size(), 3u);
    EXPECT_EQ(cards[0].id, 9);
    EXPECT_EQ(cards[0].price, 4);
    EXPECT_TRUE(cards[1].IsEmpty());
    // Neither slot has a price cell in this row, yet they differ: slot 1 gives -1 and slot 3 gives
    // 10.
    EXPECT_EQ(json_unit::getUpgradePriceIngame(3, 1), -1);
    EXPECT_EQ(json_unit::getUpgradePriceIngame(3, 3), 10);
    EXPECT_EQ((Ids{json_unit::Get_upgradeMax(3, 0), json_unit::Get_upgradeMax(3, 2)}), (Ids{5, 3}));
    // Follows upgrade_level "more" to the upgrade row with that key and reads its "12.5%" as a
    // fraction, while Get_strAmount keeps the number as text without the percent sign.
    EXPECT_EQ(json_unit::level_reward_amount(3), 0.125f);
    EXPECT_EQ(json_unit_upgrade::Get_strAmount(9), "12.5");
    // From "bow,all, bow,nobody" the space is trimmed, the second bow dropped as a repeat and the
    // unknown key left out; "all" becomes the special id.
    EXPECT_EQ(json_artifact::target_tower_ids(1), (Ids{3, configs::ID_ALL}));
}

TEST_F(JsonTest, EnemiesKnowWhatTheyBearAndSpawn) {
    json::ParsingJson("data", R"({
        "unit": [{"id": "3", "use": "1", "tower_key": "bow"}, {"id": "7", "use": "1", "tower_key": "ice"}],
        "enemy": [{"id": "1", "use": "1", "enemy_key": "orc", "move_speed": "12", "air": "1", "underground": "1",
                   "resist": "3_50%, 7", "immunity": "ice_30%,stun", "group": "3", "spawn_die": "bat_3_50%",
                   "spawn_born": "egg_1"},
                  {"id": "2", "use": "1", "enemy_key": "bat", "spawn_hit": "5_orc_2"}]})");
    // The cell holds tenths, so "12" means 1.2.
    EXPECT_FLOAT_EQ(json_enemy::move_speed(1), 1.2f);
    // Both air and underground are set, and air wins. An enemy that isn't known counts as walking
    // on the ground.
    EXPECT_EQ(json_enemy::Get_moveType(1), "air");
    EXPECT_EQ(json_enemy::Get_moveType(99), "ground");
    // The cell names towers by id and the lookup by key: "3_50%" is bow at 0.5, and "7" without a
    // rate is ice at the full 1. A key that belongs to no tower gives 0 instead of throwing.
    EXPECT_EQ(json_enemy::Get_resist_byEnemyId("bow", 1), 0.5f);
    EXPECT_EQ(json_enemy::Get_resist_byEnemyId("ice", 1), 1);
    EXPECT_EQ(json_enemy::Get_resist_byEnemyId("nobody", 2), 0);
    EXPECT_FALSE(json_enemy::Is_weak_to("nobody", 1));
    // Immunities are stored by effect name, not by tower id, but a missing rate means 1 here too.
    EXPECT_FLOAT_EQ(json_enemy::Get_immunity_byEnemyId("ice", 1), 0.3f);
    EXPECT_EQ(json_enemy::Get_immunity_byEnemyId("stun", 1), 1);
    // Three cases to keep apart: a filled cell gives its number, a known enemy without the cell
    // gives 0, and an unknown enemy gives 1.
    EXPECT_EQ(json_enemy::Get_groupCount(1), 3);
    EXPECT_EQ(json_enemy::Get_groupCount(2), 0);
    EXPECT_EQ(json_enemy::Get_groupCount(99), 1);

    // Enemy 1 has both a spawn_die and a spawn_born cell, and the dying one is returned.
    // "bat_3_50%" reads as enemy, count and share of health.
    const SpawnRule& dying = json_enemy::Get_spawn_enemy(1);
    EXPECT_EQ(dying.timing + dying.enemy_key, "diebat");
    EXPECT_EQ(dying.count, 3);
    EXPECT_EQ(dying.hp_rate, 0.5f);
    // A hit rule begins with the number of hits, so "5_orc_2" has its enemy in second place.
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
    // A row with nothing but an id still gets its full run of 40 waves.
    EXPECT_EQ(json_wave::fixed_enemy_waves("infinite", 0).size(), 40u);
    // A column that is there but empty reads as the single id 0; in the infinite row, where the
    // column is missing, there is no default enemy at all.
    EXPECT_EQ(json_wave::default_enemies_first("boss", 2), Ids{0});
    EXPECT_FALSE(json_wave::isDefatultEnemyFirst("infinite", 0));
    // The highest id counts, not the last row, which is 1 here.
    EXPECT_EQ(json_wave::last_stage_id("boss"), 5);

    // "3~5" is a range and a lone "7" serves as its own minimum. In "1-2~3" the part before the
    // tilde is no number, so the minimum falls to 0.
    EXPECT_EQ(json_resource::Get_result_amount_max(1), 5);
    EXPECT_EQ(json_resource::Get_result_amount_min(2), 7);
    EXPECT_EQ(json_resource::Get_result_amount_min(3), 0);
    EXPECT_EQ(json_resource::powder_ids, json_resource::material_ids);

    // An empty cooltime isn't zero but 86400.
    EXPECT_EQ(json_shop::cooltime(1), 86400);
    // Spaces inside cells are dropped: "1 000" becomes "1000", and "2025 0131" becomes a date
    // written as eight digits.
    EXPECT_EQ(json_shop::price_amount(1), "1000");
    EXPECT_EQ(json_shop::limit_day(1), day(2025, 1, 31));
    // Empty reward cells are skipped, so a position in this list doesn't tell which column it came
    // from.
    EXPECT_EQ(json_shop::raw_rewards(1), (Texts{"gem_5", "part"}));

    EXPECT_EQ(json_magicstone::stat_key(1), "atk");
    EXPECT_FLOAT_EQ(json_magicstone::stat_amount(1), 0.15f);
    // A grade counts as a skill only if its grade cell is filled. Asking for the skill of any
    // other, such as grade 0, gives the text "ER:0" instead of throwing.
    EXPECT_EQ(json_magicstone::skill_type(1, 5), "skill");
    EXPECT_EQ(json_magicstone::skill_type(1, 0), "stat");
    EXPECT_EQ(json_magicstone::Get_skillKey(1, 0), "ER:0");

    EXPECT_EQ(json_skill::Get_strAmount("burn"), "30%");
    EXPECT_FLOAT_EQ(json_skill::Get_amount("burn"), 0.3f);
    // An empty target cell gives a list with one empty text, while a missing column gives a null
    // pointer.
    EXPECT_EQ(*json_skill::Get_targetTowerKeys("burn"), Texts{""});
    EXPECT_EQ(json_skill::Get_targetEnemyKeys("burn"), nullptr);
    EXPECT_EQ(json_skill::Get_amount("unknown"), -1);

    // The channel that applies is the one whose date came last before the given day. July 2024
    // falls after 24.6.1, which is read as 2024, and before 2025.1.1, so it belongs to channel 2.
    EXPECT_EQ(json_rank::Get_channel(day(2024, 7, 15)), 2);
    EXPECT_EQ(json_rank::Get_channel(day(2025, 1, 1) + std::chrono::hours(9)), 3);
    // Before the first date there is channel 0. The second row of channel 2, dated 20.1.1, is
    // ignored; otherwise this day would belong to channel 2.
    EXPECT_EQ(json_rank::Get_channel(day(2023, 12, 31)), 0);

    EXPECT_EQ(json_config::Get_tpWeight(), 2);
    // Tiny waves are looked up under the key ending in "mini". The special ones have no entry here
    // and fall back to 15, while the wave weight below has no such default.
    EXPECT_EQ(json_config::Get_bossHpWeight("tiny"), 1.25f);
    EXPECT_EQ(json_config::Get_bossHpWeight("special"), 15);
    EXPECT_THROW(json_config::Get_waveHpWeight("tiny"), MissingKey);
}

TEST_F(JsonTest, WhatAnEnemyBearsReadsAsALine) {
    json::ParsingJson("language", R"({"ui": [{"key": "1", "english": "Bow"}, {"key": "2", "english": "Ice"},
                                             {"key": "6009", "english": "Freeze"},
                                             {"key": "7086", "english": "Slow"},
                                             {"key": "944", "english": "Knockback"}]})");
    json::ParsingJson("data", R"({
        "unit": [{"id": "3", "use": "1", "tower_key": "bow", "label_name_id": "1"},
                 {"id": "7", "use": "1", "tower_key": "ice", "label_name_id": "2"}],
        "enemy": [{"id": "1", "use": "1", "resist": "7,3_0.125,7_10%", "immunity": "ice_30%,slow,knockback,punch"}]})");
    userData::Set_language("en");
    // Number and percent sign are coloured separately, so the expected text has to be put together
    // in the same two pieces.
    const auto percent = [](const std::string& number) {
        return tool::Set_color_specialValue(number) + tool::Set_color_normalValue("%");
    };
    // Tower 7 is named twice: the first entry counts, without a rate and so at 100, and the later
    // 10% only causes the complaint below. The towers keep the order of the cell.
    EXPECT_EQ(json_enemy::Get_desc_resist(1), "Ice " + percent("100") + ", Bow " + percent("12.5"));
    // A rate is shown only where the cell has one, and "punch" is left out without a complaint.
    EXPECT_EQ(json_enemy::Get_desc_immunities(1), "Freeze " + percent("30") + ", Slow, Knockback");
    EXPECT_EQ(json_enemy::Get_desc_weak(1), "");
    EXPECT_EQ(complaints, Texts{"RESIST ERROR : 7"});
}

TEST_F(JsonTest, ACardTellsItsOwnAmounts) {
    json::ParsingJson("language", R"({"ui": [{"key": "1", "english": "{amount} slower for {duration} s"}]})");
    LoadTable("buffcard",
              R"({"id": "1", "use": "1", "amount": "35%", "duration": "7.5", "label_desc_id": "1"})");
    userData::Set_language("en");
    // The amount keeps its percent sign from the cell, so the text in the language file must not
    // add one.
    EXPECT_EQ(json_buffcard::Get_desc(1), "35% slower for 7.5 s");
}

TEST_F(JsonTest, ACardForAttacksTellsTheAmountOfItsSkill) {
    json::ParsingJson("language", R"({"ui": [{"key": "1", "english": "{amount} harder"}]})");
    // The card has no amount of its own; the value for the placeholder comes from the skill row
    // with the same skill_key.
    json::ParsingJson("data", R"({
        "skill": [{"id": "1", "use": "1", "skill_key": "toweratk_0", "amount": "12%"}],
        "buffcard": [{"id": "1", "use": "1", "skill_type": "buff", "skill_key": "toweratk_0",
                      "label_desc_id": "1"}]})");
    userData::Set_language("en");
    EXPECT_EQ(json_buffcard::Get_desc(1), "12% harder");
}

TEST_F(JsonTest, NoticesComeInThePlayersLanguage) {
    json::ParsingJson("notice", R"({"notice": [
        {"id": "3", "date": "2025.3.7", "english": "Hello", "japanese": "", "read_only": "0"},
        {"id": "7", "date": "2025.03.07", "version": "1,25", "english": "New", "japanese": "新"},
        {"id": "5", "date": "2025.3.7"}, {"id": "9", "date": "25.3.7", "english": "Broken"}]})");
    userData::Set_language("jp");
    // Ids keep the order of the file. Row 9 is left out, as a date with a two-digit year isn't
    // accepted here, although the rank table takes one.
    EXPECT_EQ(json_notice::ids, (Ids{3, 7, 5}));
    const NoticeItem first = json_notice::GetItem(3).value();
    // Row 5 stands later in the list but has no words, so 7 is the last item.
    const NoticeItem last = json_notice::GetLastItem().value();
    // Notice 3 has an empty Japanese cell and falls back to English; notice 7 has its own text.
    EXPECT_EQ(first.content + last.content, "Hello新");
    EXPECT_EQ(first.date, day(2025, 3, 7));
    EXPECT_EQ(last.date, first.date);
    // A notice without a version gives -1.
    EXPECT_EQ(first.VERSION, -1);
    EXPECT_EQ(last.VERSION, 1.25f);
    EXPECT_TRUE(json_notice::isReadyOnly(3));
    EXPECT_FALSE(json_notice::GetItem(4));
    EXPECT_FALSE(json_notice::GetItem(5));  // without words
    EXPECT_TRUE(HasComplaint("2025.3.7"));
}

TEST_F(JsonTest, QuestsAreFiledByWhatAdvancesThem) {
    json::ParsingJson("data", R"({
        "quest": [{"use": "1", "progress_type": "kill", "reward": "resource_12_3"},
                  {"id": "1", "use": "1", "progress_type": "Kill", "reward": "gem", "target_value": "0"}],
        "pass_quest": [{"id": "4", "use": "1", "progress_type": "kill"}],
        "routine_event_quest": [{"id": "9", "use": "1", "season": "2", "progress_type": "clear_boss"},
                                {"id": "7", "use": "1", "season": "1"}, {"id": "8", "use": "1", "season": "2"}],
        "routine_event": [{"id": "1", "season": "1,3, 4"}],
        "tutorial": [{"id": "1", "next": "12", "require": "3,,5"}, {"id": "12", "next": "end"}]})");
    // The match is exact, so "Kill" isn't filed under kill. The first row has no id and is stored
    // as 0.
    EXPECT_EQ(json_quest::ids_kill, Ids{0});
    EXPECT_EQ(json_pass_quest::ids_kill, Ids{4});
    EXPECT_EQ(json_routineEvent_quest::ids_clearBoss, Ids{9});
    // Within a season the ids stay in file order and aren't sorted.
    EXPECT_EQ(json_routineEvent_quest::data_ids_bySeason.at(2), (Ids{9, 8}));
    EXPECT_EQ(json_quest::reward_type(0), "resource");
    // "resource_12_3" carries its id in the second part; "gem" has none and gives -1.
    EXPECT_EQ((Ids{json_quest::reward_id(0), json_quest::reward_id(1)}), (Ids{12, -1}));
    // A missing cell differs from a written "0": the first gives -1, the second 0. For
    // progress_max the default depends on the table, -1 for quests and 0 for pass quests.
    EXPECT_EQ((Ids{json_quest::target_value(0), json_quest::target_value(1)}), (Ids{-1, 0}));
    EXPECT_EQ((Ids{json_quest::progress_max(0), json_pass_quest::progress_max(4)}), (Ids{-1, 0}));
    for (int season = 1; season <= 4; ++season) {
        // The cell is "1,3, 4", and the space before the 4 keeps it from matching season 4.
        EXPECT_EQ(json_routineEvent::isAbleThisSeason(1, season), season == 1 || season == 3);
    }
    // Anything that isn't a number, such as "end", finishes the chain with -1, and so does an
    // unknown step.
    EXPECT_EQ((Ids{json_tutorial::next_id(1), json_tutorial::next_id(12), json_tutorial::next_id(2)}),
              (Ids{12, -1, -1}));
    // The gap in "3,,5" stays in the list as 0, while a missing column gives an empty list.
    EXPECT_EQ(json_tutorial::RequireIds(1), (Ids{3, 0, 5}));
    EXPECT_EQ(json_tutorial::RequireIds(12), Ids{});
}

TEST_F(JsonTest, RewardCellsNameTheKindFirstAndTheCountLast) {
    json::ParsingJson("data", R"({
        "part": [{"id": "6", "use": "1"}],
        "resource": [{"id": "43", "use": "1", "key": "box_part_special"}],
        "pass": [{"id": "0", "reward_0": "tower_supreme_0", "reward_1": "stone_gold_1", "reward_2": "gold_5"}],
        "chainpack": [{"id": "0", "reward_0": "box_part_special_2", "reward_1": "", "reward_7": "part_epic_2"}]})");
    const std::vector<Record> rewards = json_chain_package::Get_rewards(0);
    // Two filled cells make three rewards: the box is one record with amount 2, but "part_epic_2"
    // becomes two records, because each part has a unique_id of its own.
    ASSERT_EQ(rewards.size(), 3u);
    EXPECT_EQ(rewards[0].Text("item_type"), "resource");
    // The key "box_part_special" has underscores itself, so only the last piece may be taken as
    // the count.
    EXPECT_EQ((Ids{rewards[0].Int("item_id"), rewards[0].Int("amount")}), (Ids{43, 2}));
    const Record& part = rewards[2].Nested("stats");
    EXPECT_EQ(rewards[2].Text("item_type"), "part");
    EXPECT_EQ((Ids{part.Int("id"), part.Int("grade_id")}), (Ids{6, 3}));
    EXPECT_NE(part.Int("unique_id"), rewards[1].Nested("stats").Int("unique_id"));

    // The four tracks show two ways to end without a reward: "tower_supreme_0" and "gold_5" give
    // an empty list, while the stone and the track without a column throw.
    EXPECT_TRUE(json_pass::Get_rewards(0, 0).empty());
    EXPECT_THROW(json_pass::Get_rewards(1, 0), MissingKey);
    EXPECT_TRUE(json_pass::Get_rewards(2, 0).empty());
    EXPECT_THROW(json_pass::Get_rewards(3, 0), MissingKey);
}

TEST_F(JsonTest, GoodsAndBonusesHaveTheirDefaults) {
    // The skill table is null instead of a list; the tables beside it still load.
    json::ParsingJson("data", R"({
        "product": [{"id": "a", "use": "1", "code": "pack", "price_amount": "90", "reward_0": "x", "reward_6": "y"},
                    {"id": "b", "use": "1", "code": "pack", "price_amount": "60"}],
        "enhance": [{"id": "0", "use": "1", "stat_key": "curse", "max": ""},
                    {"id": "1", "use": "1", "stat_key": "atk", "max": "5", "target_tower_key": "all"}],
        "buffcard": [{"id": "1", "use": "1", "amount": "50%"}, {"id": "2", "use": "1", "amount": "15"}],
        "totem": [{"id": "1", "use": "1", "stat": "atk_12,5", "grade_1": "hp_10%", "grade_2": "hp"}],
        "skill": null})");
    // Columns reward_1 to reward_5 are missing, and the gap is closed up in the result.
    EXPECT_EQ(json_product::Get_rewards("a"), (Texts{"x", "y"}));
    // By id each product has its own price; by code the first of the two rows that share "pack"
    // decides.
    EXPECT_EQ((Ids{json_product::Get_price("b").amount, json_product::Get_price_amount("pack")}),
              (Ids{60, 90}));
    EXPECT_EQ(json_enhance::ids_skill, Ids{0});
    // The same empty cell gives 9999 when asked by id and -1 when asked by stat key, so the two
    // lookups can't stand in for each other.
    EXPECT_EQ((Ids{json_enhance::max(0), json_enhance::max("curse"), json_enhance::max("atk")}),
              (Ids{9999, -1, 5}));
    // The percent sign decides the kind: "50%" is a rate of 0.5, a plain "15" an amount of 15.
    EXPECT_EQ(json_buffcard::Get_amount(1), (std::pair<std::string, float>("rate", 0.5f)));
    EXPECT_EQ(json_buffcard::Get_amount(2), (std::pair<std::string, float>("amount", 15)));
    EXPECT_EQ(json_totem::stat_amount(1), 12.5f);
    EXPECT_EQ(json_totem::buff_amount(1, 1), "10%");
    // "hp" has no amount after it. That doesn't stop the load; it shows only when this grade is
    // asked for.
    EXPECT_THROW(json_totem::buff_amount(1, 2), MissingKey);
    EXPECT_EQ(json_part::targets(-1), "");
    EXPECT_THROW(LoadTable("shop", R"({"id": "1", "use": "1"})"), TableError);  // columns are missing
}
