/*
 * Ends a battle in victory while towers are landing or striking, and checks that their sprites
 * keep their shape and height throughout the last look. Come times the animations so that they
 * meet the victory; the test then samples the sprites until the look is over.
 */
#include "battle/camera/LastLook.h"

#include "battle/BattleTest.h"
#include "platform/animation/Animator.h"

namespace orvanthal {
namespace {

class Victory : public BattleTest {
protected:
    static void Play(const Unit& tower, const char* state) {
        tower.GetNode().Get<engine::Animator>().Play(state, true);
    }
    // So long after a tower of each kind has come down, and just when the quake hammer does.
    static void Come(float secondsAfterLanding) {
        constexpr int hammer = 19;
        constexpr float secondsToStrike = 1.03f;
        BeginWithoutCards();
        for (const int towerId : LendEveryTower()) Build(towerId, {static_cast<float>(towerId), 0});
        GameRun::Pass(1);
        for (const auto& [id, tower] : Units::units)
            if (tower->towerId == hammer) Play(*tower, "shoot");
        // The hammer starts first and the others follow, so that both meet at the victory: for 0.2
        // seconds after landing, the others start at 0.83 and the battle ends at 1.03.
        GameRun::Pass(secondsToStrike - secondsAfterLanding);
        for (const auto& [id, tower] : Units::units)
            if (tower->towerId != hammer) Play(*tower, "place");
        GameRun::Pass(secondsAfterLanding);
        Battle::Clear();
    }
};

TEST_F(Victory, DeformsNoTowerThatLandsOrStrikesAtThatMoment) {
    for (const float seconds : {0.0f, 0.1f, 0.2f, 0.3f}) {
        Come(seconds);
        // Without towers the checks below would pass without looking at anything.
        ASSERT_FALSE(Units::units.empty());
        for (float left = LastLook::seconds; left > 0; left -= 0.1f) {
            GameRun::Pass(0.1f);
            for (const auto& [id, tower] : Units::units) {
                SCOPED_TRACE(tower->tower_key + " after " + std::to_string(seconds));
                const engine::Node& sprite = *tower->trSprite;
                EXPECT_NEAR(sprite.Scale().x, 1, 0.12f);
                EXPECT_NEAR(sprite.Scale().y, 1, 0.12f);
                // Allows heights from -0.01 to 0.57.
                EXPECT_NEAR(sprite.Position().y, 0.28f, 0.29f) << "on the ground, or hopping";
            }
        }
        ASSERT_TRUE(LeaveResult());
    }
}

}  // namespace
}  // namespace orvanthal
