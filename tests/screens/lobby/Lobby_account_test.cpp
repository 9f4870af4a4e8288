/*
 * Tests how gained experience raises the player's level, fills the bar at the top and brings
 * stones.
 */
#include "lobby/Lobby_account.h"

#include "account/GuestSession.h"
#include "app/tool/v.h"
#include "platform/ui/Image.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "player/wallet/Resource_code.h"

using namespace orvanthal;

namespace {

struct Gain {
    int levelId, exp, gained;
    int newLevelId, newExp, stones;
};

using PlayerLevel = GuestSession;

}  // namespace

TEST_F(PlayerLevel, RisesWithExperience) {
    // Level id 0 takes 10 points and id 1 takes 20, so 35 points from nothing lead to id 2 with 5
    // left. That double rise still brings one stone. At id 60 further points are lost.
    const Gain gains[] = {{0, 0, 9, 0, 9, 0},     {0, 9, 1, 1, 0, 1},     {0, 0, 35, 2, 5, 1},
                          {59, 599, 1, 60, 0, 1}, {60, 0, 999, 60, 0, 0}, {3, 39, 0, 3, 39, 0}};
    int stones = 0;
    for (const Gain& gain : gains) {
        userData::Set_player_levelId(gain.levelId);
        // Taking away the difference sets the experience to the wanted value. With 5 points and
        // 599 wanted it takes away -594, which adds them.
        userData::Decrease_player_exp(userData::Get_player_exp() - gain.exp);
        Lobby_account::Increase_exp(gain.gained);
        EXPECT_EQ(userData::Get_player_levelId(), gain.newLevelId) << gain.levelId << " + " << gain.gained;
        EXPECT_EQ(userData::Get_player_exp(), gain.newExp) << gain.levelId << " + " << gain.gained;
        const float share = static_cast<float>(gain.newExp) / static_cast<float>(Lobby_account::exp_max());
        EXPECT_FLOAT_EQ(v::trHud().Get<engine::Image>("top/exp/bar").Fill(), share) << gain.gained;
        run.Pass(1);
        // The wallet isn't emptied between the rows, so the stones are summed up.
        stones += gain.stones;
        EXPECT_EQ(Resource::cache_resource.At(Resource_code::Get_code("stone_energy")), stones);
    }
    EXPECT_EQ(userData::GetValue("unlock_enhance"), 1);
}
