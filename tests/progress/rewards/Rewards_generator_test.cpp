#include "progress/rewards/Rewards_generator.h"

#include <array>
#include <set>

#include "account/GuestSession.h"
#include "data/battle/json_unit.h"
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
    EXPECT_EQ(types, "unit4 unit4 lifetower part4 magicstone4 ");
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
    EXPECT_NEAR(general[0], 300, 40);
    EXPECT_NEAR(general[1], 163, 40);
    EXPECT_EQ(special[0], 0);
    EXPECT_NEAR(special[1], 305, 40);
}
