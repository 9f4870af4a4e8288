#include "items/generators/Rewards_generator.h"

#include "account/GuestSession.h"
#include "player/keys_class.h"
#include "shop/Lobby_shop_tap.h"

using namespace orvanthal;

using RewardCode = GuestSession;

// Whoever pays for a grade, or for the tower that the shop shows, gets just that.
TEST_F(RewardCode, BringsTheGradeAndTheTowerThatItNames) {
    for (const int grade : {1, 2, 3, 4}) Lobby_shop_tap::selected_unit(grade) = 5 + grade;
    for (const std::string kind : {"unit", "part", "magicstone"}) {
        for (const int grade : {1, 2, 3, 4}) {
            if (grade == 1 && kind != "unit") continue;  // no part or stone is sold that low
            const std::string code = kind + "_" + keys_class::grades.at(static_cast<size_t>(grade));
            const Record item = Rewards_generator::Make_rewards({code}).at(0).Nested("stats");
            EXPECT_EQ(item.Int("grade_id"), grade) << code;
            if (kind == "unit") {
                EXPECT_EQ(item.Int("id"), 5 + grade) << code;
            }
        }
    }
}
