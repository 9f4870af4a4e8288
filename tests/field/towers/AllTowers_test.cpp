#include "battle/BattleTest.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/time/Clock.h"

namespace orvanthal {
namespace {

// One tower of every kind, all in the same battle; but no lightwatch, whose beams collect in real time.
class AllTowers : public BattleTest {
protected:
    using Standing = std::tuple<float, int, float>;  // the enemies' hit points, the points, and their bar

    // The same seeded fight each time. Gives how it stands after every second.
    static std::vector<Standing> Fight(int speed) {
        BeginWithoutCards("infinite");
        std::vector<int> towerIds = LendEveryTower();
        std::erase(towerIds, json_unit::Get_id("lightwatch"));
        Battle::isStartedWave = true;  // no waves: the wait for the first is in real time
        Battle::tower_point = 0;
        Battle::Set_speed(speed);
        GameRun::Pass(0.5f);  // the clock takes a moment to get there
        GameRun::AlignPhysics();
        engine::Random::Seed(5);
        BuildOneOfEach(towerIds);

        std::vector<Standing> standings;
        for (int second = 0; second < 18; ++second) standings.push_back(FightASecond(speed));
        Battle::Process_giveup();
        GameRun::Pass(3);
        return standings;
    }

    static Standing FightASecond(int speed) {
        constexpr float toughness = 10;
        for (const int enemyId : {0, 1, 3, 5})
            v::trSystem().Get<Enemies>().Spawn(enemyId, Enemies::Scattered({0, 90}, 15), 0, toughness);
        for (int step = 0; step < 60; step += speed) engine::Loop::Step(GameRun::frame);

        float hitPoints = 0;
        for (const auto& enemy : Enemies::Get_enemiesAll()) {
            hitPoints += enemy->stats->hp;
            if (enemy->Position().y < -50) enemy->Die();  // before it ends the battle
        }
        return {hitPoints, Battle::tower_point, Battle::tower_point_exp};
    }

    // What can be walked over lies in the lane, the others stand on both sides of it.
    static void BuildOneOfEach(const std::vector<int>& towerIds) {
        int beside = 0, inLane = 0;
        for (const int towerId : towerIds) {
            if (json_unit::Is_obstacle(towerId)) {
                Build(towerId, {beside % 2 == 0 ? -25.f : 25.f, static_cast<float>(80 - 8 * beside)});
                ++beside;
            } else {
                Build(towerId, {0, static_cast<float>(70 - 15 * inLane++)});
            }
        }
    }
};

TEST_F(AllTowers, ASeededFightEndsAlikeAtEverySpeed) {
    const std::vector<Standing> plain = Fight(1);
    EXPECT_GT(std::get<int>(plain.back()), 0) << "the towers have earned nothing";
    for (const int speed : {2, 3}) EXPECT_EQ(Fight(speed), plain) << speed << "x";
}

}  // namespace
}  // namespace orvanthal
