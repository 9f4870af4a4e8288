/*
 * Plays the same fight at several game speeds and frame rates and expects the same winner after
 * nearly the same game time. Fight builds a fixed set of towers, steps the loop by hand until the
 * battle ends, and reports the outcome; the fight at 1x and 60 frames is the measure for the
 * others.
 */
#include "battle/BattleTest.h"
#include "battle/map/Map.h"
#include "enemies/Enemies.h"
#include "platform/time/Clock.h"
#include "progress/rewards/Rewards.h"

namespace orvanthal {
namespace {

struct Placement {
    int towerId;
    engine::Vec2 place;
};
struct Outcome {
    bool isWon;
    double seconds;  // from the first wave on: the wait for it is in real time
};

class FairBattleTest : public BattleTest {
protected:
    static Outcome Fight(int stage, const std::vector<Placement>& towers, int speed, float framesPerSecond) {
        const int defeats = userData::count_battle_fail();
        BeginWithoutCards("tiny", stage);
        Battle::Set_speed(speed);
        // Seeded anew for each fight, so that they all start from the same random numbers.
        engine::Random::Seed(5);
        for (const auto& [towerId, place] : towers) Build(towerId, place);
        const auto playWhile = [&](auto goesOn) {
            while (goesOn()) engine::Loop::Step(1 / framesPerSecond);
            return engine::Clock::Now();
        };
        const double start = playWhile([] { return !v::trSystem().Get<Enemies>().isWave; });
        // Gives up waiting after 900 game seconds, so a fight that never ends can't hang the test.
        const double end =
            playWhile([&] { return states::isIngamePlay && engine::Clock::Now() < start + 900; });
        EXPECT_TRUE(LeaveResult());
        return {userData::count_battle_fail() == defeats, end - start};
    }

    static void ExpectTheSameAtEverySpeed(int stage, const std::vector<Placement>& towers, bool isWon) {
        const Outcome plain = Fight(stage, towers, 1, 60);
        EXPECT_EQ(plain.isWon, isWon);
        // At 3x and 30 frames a step covers 3 / 30 = 0.1 game seconds, the coarsest of these. A
        // fight of 100 seconds may differ by 3.
        for (const auto& [speed, rate] : {std::pair{1, 30.f}, {1, 120.f}, {3, 30.f}, {3, 60.f}, {3, 120.f}}) {
            const Outcome other = Fight(stage, towers, speed, rate);
            EXPECT_EQ(other.isWon, plain.isWon) << speed << "x at " << rate;
            EXPECT_NEAR(other.seconds, plain.seconds, 0.03 * plain.seconds) << speed << "x at " << rate;
        }
    }
};

}  // namespace

TEST_F(FairBattleTest, IsWonAtEverySpeedAndFrameRate) {
    ExpectTheSameAtEverySpeed(0, {{0, {30, 10}}, {0, {30, -10}}, {7, {30, 30}}, {8, {-20, -20}}}, true);
}

TEST_F(FairBattleTest, IsLostAtEverySpeedAndFrameRate) {
    ExpectTheSameAtEverySpeed(19, {{0, {30, 10}}}, false);
}

}  // namespace orvanthal
