/*
 * These tests follow an enemy's way to the life tower when walls or water close it, and check that
 * it gets there in the end. A way is blocked with towers, which can be broken, or with Flood,
 * which can't. The number of units left tells how many towers were broken, and the end of the
 * battle tells that the life tower has fallen. Where an enemy is put before the walls, the way
 * closes while it is already on the map.
 */
#include "data/battle/json_wave.h"
#include "enemies/EnemyTest.h"
#include "enemies/effects/Enemy_buff_stun.h"
#include "platform/navigation/Navigation.h"
#include "platform/navigation/Obstacle.h"
#include "platform/time/Clock.h"

namespace orvanthal {
namespace {

class EnemyWayTest : public EnemyTest {
protected:
    // Ground that nobody can walk on, and no tower to break.
    static void Flood(engine::Vec2 center, engine::Vec2 size) {
        engine::Node& water = v::trFxs().AddChild("water");
        water.SetWorldPosition(center);
        water.Add<engine::Obstacle>().SetSize(size);
    }
    // So strong that a tower falls to its first shot, and the life tower can't stop it.
    static engine::Ref<Enemy> PutChampion(engine::Vec2 place = meadow) {
        const engine::Ref<Enemy> enemy = Put("shambler", place);
        enemy->stats->atk = enemy->stats->hp = enemy->stats->hp_max = 1e6f;
        return enemy;
    }
    // isFinish says only that the battle is over. Without waves, and with a champion that the life
    // tower can't stop, that means the battle was lost.
    static bool IsLostWithin(float seconds) {
        return Within(seconds, [] { return Battle::isFinish; });
    }
};

}  // namespace

TEST_F(EnemyWayTest, ABlockedEnemyBreaksOneTowerAndWalksOn) {
    BeginWithoutWaves();
    PutChampion();
    SealTheNeck();
    ASSERT_TRUE(Within(10, [] { return Units::units.size() == 3; }));
    // Time enough to break another wall if the first gap were not used. One gap has to do, so
    // three must still stand.
    GameRun::Pass(5);
    EXPECT_EQ(Units::units.size(), 3u);
    EXPECT_TRUE(IsLostWithin(30));
}

TEST_F(EnemyWayTest, ItReachesTheWidestTowerFromACorner) {
    BeginWithoutWaves();
    // The two floods cover x 35 to 85 and -5 to 5 of the neck and leave a gap from 5 to 35, with
    // the enlarged tower in its middle at 20. The enemy comes from the upper right, so it has to
    // strike the tower from its corner.
    Flood({60, 0}, {50, 20});
    const engine::Ref<Unit> wide = Build(wallId, {20, 0});
    wide->GetNode().SetScale(v::default_size * 1.5f);
    Flood({0, 0}, {10, 20});
    const auto enemy = PutChampion({45, 28});
    // With any way left it would just walk past, and the tower would never be put to the test.
    ASSERT_FALSE(enemy->isPath());
    EXPECT_TRUE(Within(5, [&] { return !wide; }));
    EXPECT_TRUE(IsLostWithin(30));
}

TEST_F(EnemyWayTest, ATowerBuiltOnTopShovesItAside) {
    BeginWithoutWaves();
    const auto enemy = PutChampion();
    Build(wallId, meadow);
    GameRun::Pass(0.1f);
    EXPECT_TRUE(engine::Navigation::IsOnGround(enemy->Position()));
    GameRun::Pass(6);
    EXPECT_EQ(Units::units.size(), 1u) << "the way was open";
    EXPECT_TRUE(IsLostWithin(30));
}

TEST_F(EnemyWayTest, AStunOnTheWayToATowerTurnsNobodyBack) {
    BeginWithoutWaves();
    SealTheNeck();
    // From (-55, 45) this wall is about 74 away and the first one in the neck about 79, so it is
    // the target although breaking it opens nothing. After the stun the enemy must still go for it
    // and not choose again.
    const engine::Ref<Unit> nearest = Build(wallId, {10, 80});
    const auto enemy = PutChampion({-55, 45});
    ASSERT_TRUE(Within(1, [&] { return enemy->targetUnit == nearest; }));
    Enemy_buff_stun::Put_on(*enemy, 0.5f, "stun");
    EXPECT_TRUE(Within(20, [] { return Units::units.size() == 4; }));
    EXPECT_FALSE(nearest) << "it went for another";
}

TEST_F(EnemyWayTest, ItPassesOverATowerThatItCannotGetAt) {
    BeginWithoutWaves();
    // The lake covers x -20 to 42 and y -30 to 50. The wall at (4, 0) is about 62 from the enemy
    // and those on the shore more than 90, so the nearest one can't be reached. An enemy that
    // clung to it would stand at the water for ever.
    Flood({11, 10}, {62, 80});
    Build(wallId, {4, 0});  // the nearest, but in the middle of the lake
    for (const float x : {50.0f, 70.0f}) Build(wallId, {x, -20});
    PutChampion({5, 62});
    ASSERT_TRUE(Within(40, [] { return Units::units.size() == 2; }));
    EXPECT_TRUE(IsLostWithin(40));
}

// The way bends round a chasm, and the towers that close it stand just across.
TEST_F(EnemyWayTest, TowersThatAreBuiltMeanwhileTurnNobodyBack) {
    constexpr int chasmMap = 12;
    // The stage is looked up by its map, so the test holds when the order of stages changes. One
    // stage of "tiny" has to use this map, since the search runs until it finds it.
    int stage = 0;
    while (json_wave::map_id("tiny", stage) != chasmMap) ++stage;
    BeginWithoutWaves(stage);
    for (const float x : {20.0f, 40.0f, 60.0f}) Build(wallId, {x, -10});
    const auto enemy = PutChampion(Map::spawnPoints.front()->WorldPosition());
    ASSERT_FALSE(enemy->isPath());
    // Every new tower is an occasion to plan the way afresh. Coming every 6 seconds, they would
    // keep an enemy busy for the whole minute if it started over each time.
    for (int i = 0; i < 10 && !Battle::isFinish; ++i) {
        GameRun::Pass(6);
        Build(wallId, {80, -50});  // behind them, in nobody's way
    }
    EXPECT_TRUE(Battle::isFinish);
}

TEST_F(EnemyWayTest, OneThatIsCastAwayBeginsAgainAtItsSpawnPoint) {
    BeginWithoutWaves();
    // Four strips form a closed ring around (60, 50), with free ground from about x 53 to 67 and y
    // 43 to 57. No tower stands there to be broken, so the enemy can only get out by being set
    // back.
    for (const float side : {-10.0f, 10.0f}) {
        Flood({60 + side, 50}, {6, 26});
        Flood({60, 50 + side}, {26, 6});
    }
    PutChampion({60, 50});
    EXPECT_TRUE(IsLostWithin(60));
}

TEST_F(EnemyWayTest, ItLooksWhereItWalksAndAtWhatItStrikes) {
    BeginWithoutWaves();
    // The sign of the picture's horizontal scale is the direction it looks in, positive for right.
    // At x = -25 with a positive scale, looking to -30 gives a negative product, so it does not
    // look there.
    const auto looksTo = [](const Enemy& enemy, float x) {
        return enemy.trSprite->Scale().x * (x - enemy.Position().x) > 0;
    };
    for (const engine::Vec2 start : {engine::Vec2{-30, 50}, engine::Vec2{70, -50}}) {
        const auto enemy = Put("shambler", start);
        ASSERT_TRUE(Within(1, [&] { return std::abs(enemy->Position().x - start.x) > 2; }));
        EXPECT_FALSE(looksTo(*enemy, start.x)) << start.x;
        enemy->Die();
    }
    SealTheNeck();
    // All the walls lie to the right of -5 and to the left of 79, so both directions are tried.
    for (const float x : {-5.0f, 79.0f}) {
        const auto enemy = Put("shambler", {x, 19});
        ASSERT_TRUE(Within(5, [] { return v::trBullet().ChildCount() > 0; }));
        EXPECT_TRUE(looksTo(*enemy, enemy->targetUnit->GetNode().WorldPosition().x)) << x;
        enemy->Die();
        // One frame clears away the dead enemy's shot, so that the next round waits for a shot of
        // its own.
        GameRun::Pass(GameRun::frame);
    }
}

TEST_F(EnemyWayTest, NothingButTimeEndsAStun) {
    BeginWithoutWaves();
    const auto enemy = Put("shambler");
    // Of several the newest counts.
    for (const float seconds : {0.5f, 100.0f, 3.0f}) Enemy_buff_stun::Put_on(*enemy, seconds, "ice");
    Build(wallId, {-45, -45}).Remove();
    Director().Resume_agents();
    enemy->ApplyForce(meadow.x - 5, meadow.y + 5);
    GameRun::Pass(1.5f);
    const engine::Vec2 landed = enemy->Position();
    EXPECT_NEAR(landed.x, meadow.x + 12, 1);
    GameRun::Pass(1.4f);
    EXPECT_EQ(enemy->Position(), landed);
    GameRun::Pass(1.1f);
    EXPECT_NEAR(enemy->Position().Distance(landed), enemy->stats->move_speed_default, 0.5f);
}

TEST_F(EnemyWayTest, ItsPictureMovesEvenlyWhileTheGameCrawls) {
    BeginWithoutWaves();
    const auto enemy = Put("shambler");
    engine::Clock::SetScale(0.1f);
    GameRun::Pass(1);
    const float stride = enemy->stats->move_speed_default * 0.1f * GameRun::frame;
    for (int frame = 0; frame < 60; ++frame) {
        const engine::Vec2 before = enemy->trSprite->WorldPosition();
        engine::Loop::Step(GameRun::frame);
        // Each single frame is measured, not the sum. A picture that stood still for nine frames
        // and jumped in the tenth would cover the same way but fail here.
        ASSERT_NEAR(enemy->trSprite->WorldPosition().Distance(before), stride, stride / 10);
    }
}

}  // namespace orvanthal
