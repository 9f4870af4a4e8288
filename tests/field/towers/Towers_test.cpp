/*
 * Checks ordinary towers and life towers in battles without waves, against enemies that stand
 * still. The first group opens a battle and then builds its towers in the yard; the second stores
 * the choice of a life tower before the battle opens and fights with the one on the map. The tests
 * let time pass, then compare the health lost with the tower's attack and count the shots in the
 * air.
 */
#include "battle/map/Map.h"
#include "battle/units/Unit_buff_stun.h"
#include "towers/ShootingRange.h"
#include "towers/lifetower/Lifetower.h"

namespace orvanthal {
namespace {

using Towers = ShootingRange;
constexpr int bow = 0, spikes = 6, cannon = 7, fireball = 8;

TEST_F(Towers, HurtWhomTheirRowNamesAfterOneCoolDown) {
    Open();
    engine::Vec2 place = yard;
    for (const int towerId : {bow, spikes, cannon, fireball, wall}) {
        const UnitRow& row = json_unit::data.At(towerId);
        for (const auto& [enemyId, isTarget] : {std::pair{walker, row.target_ground},
                                                {flier, row.target_air},
                                                {digger, row.target_underground}}) {
            SCOPED_TRACE(row.tower_key + " against enemy " + std::to_string(enemyId));
            // Enemies of earlier cases stay where they are, so each case moves 200 further on to
            // keep clear of them.
            place.y += 200;
            Unit& tower = Build(towerId, place);
            const auto enemy = Dummy(enemyId, place + engine::Vec2{towerId == spikes ? 0.f : 30.f, 0});
            GameRun::Pass(row.cool_atk - 0.1f);
            EXPECT_EQ(Lost(enemy), 0);
            GameRun::Pass(1.7f);
            EXPECT_EQ(Lost(enemy) > 0, isTarget);
            if (isTarget && enemyId == walker && towerId != cannon) {  // whole blows: it has no weakness
                // Several blows may have landed. The remainder is taken to the nearest multiple,
                // so with an attack of 20 a loss of 59.995 gives -0.005 and passes, where fmod
                // would give 19.995.
                EXPECT_NEAR(std::remainder(Lost(enemy), tower.stats->atk()), 0, 0.01f);
            }
            tower.Remove();
        }
    }
}

TEST_F(Towers, ABowShootsTheNearestThatItCanSeeAndCriticalHitsCountDouble) {
    Open();
    ItemManager::get_base_stats(Owned(bow)).Set("critical_rate", 1.f);
    const float atk = Build(bow, yard).stats->atk();
    const auto far = Dummy(walker, yard + engine::Vec2{40, 0});
    const auto near = Dummy(walker, yard + engine::Vec2{-30, 0});
    // Nearest of the three at 20, so only the cloak keeps it from being chosen.
    const auto cloaked = Dummy(walker, yard + engine::Vec2{0, 20});
    cloaked->stats->is_cloaking = true;

    std::set<float> blows;
    for (int shot = 0; shot < 20; ++shot) {
        // Refilled before each wait, so that what is lost is one blow: with an attack of 12, a
        // loss of 24 counts as 2.
        near->stats->hp = plenty;
        ASSERT_TRUE(GameRun::Until([&] { return Lost(near) > 0; }));
        blows.insert(std::round(Lost(near) / atk));
    }
    EXPECT_EQ(blows, (std::set<float>{1, 2}));  // the chance is capped, so both occur
    EXPECT_EQ(Lost(far) + Lost(cloaked), 0);
}

TEST_F(Towers, ACannonsBlastWeakensTowardsItsRim) {
    Open();
    Unit& tower = Build(cannon, yard);
    const engine::Vec2 spot = Dummy(walker, yard + engine::Vec2{40, 0})->Position();
    ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
    const float radius = tower.stats->splash_radius();
    // These come once the shot is in the air, so they can't draw the cannon's aim.
    const auto middle = Body(walker, spot);
    const auto halfway = Body(walker, spot + engine::Vec2{radius / 2, 0});
    const auto rim = Body(walker, spot + engine::Vec2{0, radius});
    const auto outside = Body(walker, spot + engine::Vec2{0, -2 * radius});
    ASSERT_TRUE(GameRun::Until([] { return Shots() == 0; }));

    EXPECT_NEAR(Lost(middle), tower.stats->atk(), 0.01f);
    // Damage falls in a straight line from all of it in the middle to a fifth at the rim: 1 - 0.8
    // * 0.5 = 0.6.
    EXPECT_NEAR(Lost(halfway), 0.6f * tower.stats->atk(), 0.01f);
    EXPECT_NEAR(Lost(rim), 0.2f * tower.stats->atk(), 0.01f);
    EXPECT_EQ(Lost(outside), 0);
}

TEST_F(Towers, AVolleyOfFireFansOutAndBurnsAnEnemyManyTimesButNotAllTheTime) {
    Open();
    Unit& tower = Build(fireball, yard);
    const auto ahead = Dummy(walker, yard + engine::Vec2{28, 0});
    // About 34 degrees to either side, where flames that all flew straight ahead wouldn't come.
    const std::array beside{Dummy(walker, yard + engine::Vec2{30, 20}),
                            Dummy(walker, yard + engine::Vec2{30, -20})};
    ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
    EXPECT_EQ(Shots(), tower.stats->bullet_count());
    int burns = 0;
    for (float lost = 0; Shots() > 0; lost = Lost(ahead)) {
        GameRun::Pass(GameRun::frame);
        burns += Lost(ahead) > lost;
    }
    EXPECT_GE(Lost(ahead), 5 * tower.stats->atk());
    constexpr float secondsBetween = 0.15f;
    const float flight = tower.stats->range() / tower.stats->bullet_speed();
    // With a range of 60 and a speed of 40 a flight lasts 1.5 seconds, which leaves room for 10
    // burns at most.
    EXPECT_LE(static_cast<float>(burns), flight / secondsBetween);
    for (const auto& enemy : beside) EXPECT_GT(Lost(enemy), 0);
}

TEST_F(Towers, AStunHoldsACoolDownButNotABowOrALoadedCannon) {
    Open();
    const auto stunned = [](int towerId, float y, float secondsBefore) {
        Unit& tower = Build(towerId, yard + engine::Vec2{0, y});
        GameRun::Pass(secondsBefore);
        tower.GetNode().Add<Unit_buff_stun>().Init(6, "stun");
        return Dummy(walker, yard + engine::Vec2{30, y});
    };
    // The one that needs 3 seconds to load goes first. Built last, it would use up 3 of the 6
    // seconds of the other stuns, and they would be over before the 5 seconds below.
    const auto ofLoaded = stunned(cannon, 0, 3);
    const auto ofCooling = stunned(cannon, 200, 0);
    const auto ofBow = stunned(bow, 400, 0);
    GameRun::Pass(5);
    EXPECT_GT(Lost(ofLoaded), 0);
    EXPECT_EQ(Lost(ofCooling), 0);
    EXPECT_GT(Lost(ofBow), 0);
    EXPECT_TRUE(GameRun::Until([&] { return Lost(ofCooling) > 0; }));
}

TEST_F(Towers, ShotsVanishWithTheirTowerAndSpareTheEnemyThatIsBornAgain) {
    Open();
    for (const int towerId : {bow, cannon, fireball}) {
        Unit& tower = Build(towerId, yard);
        const auto enemy = Dummy(walker, yard + engine::Vec2{40, 0});
        ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
        tower.Remove();
        GameRun::Pass(0.05f);
        EXPECT_EQ(Shots(), 0);
        EXPECT_EQ(Lost(enemy), 0);
        enemy->Die();
    }
    Build(bow, yard);
    const auto first = Dummy(walker, yard + engine::Vec2{45, 0});
    ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
    // The second enemy takes over the first one's object while the arrow flies, so an arrow that
    // merely kept a pointer to its target would hurt it.
    first->Die();
    const auto second = Dummy(walker, yard + engine::Vec2{45, 0});  // the same object, from the pool
    GameRun::Pass(0.05f);
    EXPECT_EQ(Shots(), 1);  // it flies on to where the first one fell
    ASSERT_TRUE(GameRun::Until([] { return Shots() == 0; }));
    EXPECT_EQ(Lost(second), 0);
}

class LifeTowers : public ShootingRange {
protected:
    // The choice is stored before the battle opens, and the final stats are worked out again after
    // Open has changed base stats.
    static Lifetower& OpenWith(int towerId) {
        userData::Set_selected_lifeTowerId(
            Give("lifetower", ItemManager_generator::get_lifetower_stats(towerId, 0)));
        Open();
        Lifetower& tower = Map::objLifetower->Get<Lifetower>();
        tower.stats->Make_stats_final();
        return tower;
    }
    static engine::Vec2 Aside(float x) { return Map::pos_base() + engine::Vec2{x, 0}; }
};

TEST_F(LifeTowers, TheHotHeartBurnsAllAroundItsTarget) {
    const Lifetower_stat& stats = *OpenWith(101).stats;
    const auto target = Dummy(walker, Aside(35));
    const auto halfway = Dummy(flier, Aside(35 + stats.splash_radius() / 2));
    const auto outside = Dummy(walker, Aside(35.1f + stats.splash_radius()));
    ASSERT_TRUE(GameRun::Until([&] { return Lost(target) > 0; }));
    EXPECT_NEAR(Lost(target), stats.atk(), 0.01f);
    EXPECT_NEAR(Lost(halfway), 0.55f * stats.atk(), 0.01f);
    EXPECT_EQ(Lost(outside), 0);
}

TEST_F(LifeTowers, AreLoadedWhenSomebodyComesAndShootWithAllThatTheirOwnerHasEarned) {
    userData::SetLevelId_lifetowerSlot(0, 50);  // 1 % a level
    for (const int towerId : {100, 101, 102}) {
        SCOPED_TRACE(towerId);
        Lifetower_stat& stats = *OpenWith(towerId).stats;
        stats.stats_base->Set("critical_rate", 2.f);  // always
        stats.Make_stats_final();
        // Time enough to load with nobody in reach, so the shot has to come within 0.05 seconds of
        // the enemy.
        GameRun::Pass(1.5f * stats.cool_atk());
        const auto enemy = Dummy(walker, Aside(35));
        GameRun::Pass(0.05f);
        EXPECT_EQ(Shots(), 1);
        ASSERT_TRUE(GameRun::Until([&] { return Lost(enemy) > 0; }));
        // Starts from the table's bare attack, so level and critical hit both have to show: an
        // attack of 10 makes 1.5 * 2 * 10 = 30.
        EXPECT_NEAR(Lost(enemy), 1.5f * 2 * json_unit::data.At(towerId).atk, 0.01f);
        Battle::End("giveup");
    }
}

TEST_F(LifeTowers, TheFrostStoneFreezesForASecond) {
    const float atk = OpenWith(102).stats->atk();
    const auto target = Dummy(digger, Aside(35));
    ASSERT_TRUE(GameRun::Until([&] { return Lost(target) > 0; }));
    EXPECT_NEAR(Lost(target), atk, 0.01f);
    // Looks 0.9 and 1.1 seconds after the hit, on either side of the full second.
    GameRun::Pass(0.9f);
    EXPECT_TRUE(target->isStunned);
    GameRun::Pass(0.2f);
    EXPECT_FALSE(target->isStunned);
}

}  // namespace
}  // namespace orvanthal
