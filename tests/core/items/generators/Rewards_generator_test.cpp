/*
 * Checks the rewards that the generator makes: single items, resources with an amount, and lists
 * spelled out by a reward code. Tests that depend on chance fix the seed first, or check only
 * properties that hold for every draw. An item keeps its values in a nested record named stats,
 * beside its type, while a resource carries its id and amount at the top level, and the tests read
 * them accordingly.
 */
#include "items/generators/Rewards_generator.h"

#include <array>
#include <set>

#include "account/GuestSession.h"
#include "data/battle/json_unit.h"
#include "data/items/json_artifact.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "data/items/json_resource.h"
#include "items/generators/RandomSystem.h"
#include "platform/random/Random.h"
#include "player/store/userData.h"

using namespace orvanthal;

using NewReward = GuestSession;

TEST_F(NewReward, IsAnItemWithAnIdOfItsOwn) {
    const Record rewards[]{Rewards_generator::GetReward_tower(-1, 4, "unit"),
                           Rewards_generator::GetReward_tower(9999, 4, "unit"),
                           Rewards_generator::GetReward_tower(-1, 4, "lifetower"),
                           Rewards_generator::GetReward_part(-1, 4, "general"),
                           Rewards_generator::GetReward_magicstone(-1, 4, "general")};
    std::set<int> ids;
    std::string types;
    for (const Record& reward : rewards) {
        const Record& item = reward.Nested("stats");
        const int uniqueId = item.Int("unique_id", -1);
        EXPECT_TRUE(ids.insert(uniqueId).second);
        EXPECT_FALSE(userData::HasTowerUniqueId(uniqueId) || userData::HasLifeTowerUniqueId(uniqueId));
        types += reward.Text("item_type") + item.Text("grade_id") + " ";
    }
    // The life tower has no grade_id, although 4 was passed for it, so nothing follows its type.
    EXPECT_EQ(types, "unit4 unit4 lifetower part4 magicstone4 ");
    // Even when asked for 9999, the item must carry an id that the unit table has.
    EXPECT_TRUE(json_unit::data.Contains(rewards[1].Nested("stats").Int("id")));
    EXPECT_GT(rewards[3].Nested("stats").Float("stat_amount"), 0);
}

TEST_F(NewReward, HasItsGradeByTheChancesOfItsBox) {
    engine::Random::Seed(1);
    std::array<int, 7> general{}, special{};
    const auto grade = [](const char* gradeType) {
        const Record reward = Rewards_generator::GetReward_part(-1, -1, gradeType);
        return static_cast<size_t>(reward.Nested("stats").Int("grade_id"));
    };
    for (int i = 0; i < 500; ++i) {
        ++general.at(grade("general"));
        ++special.at(grade("special"));
    }
    // 300 of 500 is a chance of 60 %. The standard deviation of such a count is about 11, so a
    // margin of 40 leaves room for more than three of them if the random sequence changes.
    EXPECT_NEAR(general[0], 300, 40);
    EXPECT_NEAR(general[1], 163, 40);
    EXPECT_EQ(special[0], 0);
    EXPECT_NEAR(special[1], 305, 40);
}

// A rate is kept as it is, however small: 4 % more range stay 4 %.
TEST_F(NewReward, RaisesAStatByAsMuchAsItsRowSays) {
    using Make = Rewards_generator;
    // The first argument serves only for its type, whose static tables are read; its value is
    // never used. The second is a plain function pointer, so the lambdas passed below must not
    // capture anything.
    const auto expectRates = [](auto rows, Record (*make)(int id)) {
        using Rows = decltype(rows);
        for (const int id : Rows::data.Ids()) {
            if (Rows::increase_type(id) != "rate") continue;
            const Record reward = make(id);
            const Record& item = reward.Nested("stats");
            EXPECT_EQ(item.Text("stat_type"), Rows::stat_key(id)) << reward.Text("item_type") << id;
            // A float comparison this tight leaves no room for rounding: 0.045 stored as 0.05
            // would fail.
            EXPECT_FLOAT_EQ(item.Float("stat_amount"), Rows::stat_amount(id))
                << reward.Text("item_type") << id;
        }
    };
    expectRates(json_part{}, [](int id) { return Make::GetReward_part(id, 0, ""); });
    expectRates(json_magicstone{}, [](int id) { return Make::GetReward_magicstone(id, 0, ""); });
    expectRates(json_artifact{}, [](int id) { return Make::GetReward_artifact(id, 0); });
}

TEST_F(NewReward, IsWhatItsCodeSays) {
    const auto told = [](const std::string& code) {
        std::string all;
        for (const Record& reward : Rewards_generator::Make_rewards({code})) {
            // A resource is one record with an amount, so gem_200 becomes gem*200. Items come one
            // record each, so unit_3 gives unit three times.
            if (IsResourceReward(reward)) {
                all += json_resource::key(reward.Int("item_id")) + "*" + reward.Text("amount") + " ";
            } else {
                all += reward.Text("item_type") + " ";
            }
        }
        return all;
    };
    // A missing amount means 1. After resource_ the first number is the id and the second the
    // amount. Codes with an empty text give no reward and throw nothing, unlike box_unit below.
    const std::pair<const char*, const char*> cases[]{
        {"gem_200", "gem*200 "},
        {"box_part_special_2", "box_part_special*2 "},
        {"box_gem_3", "box_gem*3 "},
        {"box_supply_large", "box_supply_large*1 "},
        {"stone_energy_4", "stone_energy*4 "},
        {"stone_death_30", "stone_death*30 "},
        {"level_id_1", "stone_spirit*1 "},
        {"level_id_5", "stone_spirit*124 "},
        {"level_id_10", "stone_spirit*1144 "},
        {"resource_39", "box_part*1 "},
        {"resource_39_5", "box_part*5 "},
        {"unit_3", "unit unit unit "},
        {"part_epic", "part "},
        {"magicstone_2", "magicstone magicstone "},
        {"unit_rare_3", ""},
        {"gem_random_s", ""},
        {"magicscroll_3", ""},
        {"stone_spirit_100", ""},
    };
    for (const auto& [code, rewards] : cases) EXPECT_EQ(told(code), rewards) << code;
    EXPECT_THROW(told("box_unit"), std::out_of_range);
}

TEST_F(NewReward, StaysWithinItsRange) {
    using Make = Rewards_generator;
    const auto amounts = [](Record (*draw)()) {
        std::set<int> seen;
        // Comparing the whole set checks two things: no value lies outside the range, and each
        // value in it turns up within 200 draws.
        for (int i = 0; i < 200; ++i) seen.insert(draw().Int("amount"));
        return seen;
    };
    engine::Random::Seed(1);
    EXPECT_EQ(amounts([] { return Make::Get_powder(150, ""); }), (std::set{2, 4}));
    EXPECT_EQ(amounts([] { return Make::Get_powder(59, ""); }), (std::set{1}));
    EXPECT_EQ(amounts([] { return Make::Get_powder(0, "box_powder"); }), (std::set{2, 3, 4}));
    EXPECT_EQ(amounts([] { return Make::GetReward_element("fire", 0, "general"); }),
              (std::set{4, 5, 6, 7, 8}));
    EXPECT_LT(*amounts([] { return Make::GetReward_gem(0, "sweep"); }).rbegin(), 100);
    for (int i = 0; i < 50; ++i)
        EXPECT_LE(Make::GetReward_magicstone(-1, 5, "old").Nested("stats").Int("grade_id"), 2);
}

TEST_F(NewReward, ForADismantledItemFollowsItsGradeAndLevel) {
    const auto spirit = [](int amount) { return Rewards_generator::Get_resource("stone_spirit", amount); };
    EXPECT_EQ(RandomSystem::Get_stone_byGrade(0, 1), Reward_records{spirit(2)});
    EXPECT_EQ(RandomSystem::Get_stone_byGrade(4, 2), Reward_records{spirit(129)});
    // The spirit stones stay in the list even with the amount 0, so the size of the list doesn't
    // tell what is given.
    EXPECT_EQ(RandomSystem::Get_stone_byGrade(0, 3),
              (Reward_records{Rewards_generator::Get_resource("stone_unique", 2), spirit(0)}));
}
