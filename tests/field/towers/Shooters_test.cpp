/*
 * Builds a tower in a battle without waves, lets it shoot at enemies that stand still, and judges
 * it by the health they lose and the shots left under the bullet node. The tower's kind goes into
 * the deck before the battle opens, so a test begins with OpenFor, or with PutInDeck and then
 * Open. Whether a dummy comes before or after a shot is fired decides if the tower can aim at it.
 */
#include "enemies/abilities/Enemy_shoot.h"
#include "enemies/effects/Enemy_buff_stun.h"
#include "towers/ShootingRange.h"

namespace orvanthal {
namespace {

using engine::Vec2;
constexpr int icicle = 3, superball = 4, shuriken = 9, balloonbomb = 11, volley = 17, crossbow = 29,
              battery = 30;

class Shooters : public ShootingRange {
protected:
    static bool UntilShot() {
        return GameRun::Until([] { return Shots() > 0; });
    }
    static engine::Node& FirstShot() { return v::trBullet().Child(0); }
};

TEST_F(Shooters, IceFreezesTheLivingAndLeavesNothingOnTheDead) {
    OpenFor(icicle);
    const float seconds = Build(icicle, yard).stats->ice();
    const auto enemy = Dummy(walker, yard + Vec2{30, 0});
    ASSERT_TRUE(GameRun::Until([&] { return Lost(enemy) > 0; }));
    GameRun::Pass(seconds - 0.1f);
    EXPECT_TRUE(enemy->isStunned);
    GameRun::Pass(0.2f);
    EXPECT_FALSE(enemy->isStunned);

    enemy->Die();
    const auto frail = Dummy(walker, yard + Vec2{30, 0}, 1);
    // Taken while the enemy lives, because the Ref is empty once it has died, while its node can
    // still be searched for the effect.
    const engine::Node& pooled = frail->GetNode();
    ASSERT_TRUE(GameRun::Until([&] { return !frail; }));
    EXPECT_EQ(pooled.Find<Enemy_buff_stun>(), nullptr);
}

TEST_F(Shooters, ABatteryHasOneBallForEachOfTheNearest) {
    OpenFor(battery);
    Unit& tower = Build(battery, yard);
    Buy(tower, "bullet_up");
    // It comes first but stands about 64 away, against 50, 45, 40 and 35 for the rest, so taking
    // targets in order of arrival would fail.
    const auto farthest = Dummy(walker, yard + Vec2{45, 45});
    const std::array nearer{Dummy(walker, yard + Vec2{0, -50}), Dummy(walker, yard + Vec2{-45, 0}),
                            Dummy(walker, yard + Vec2{0, 40}), Dummy(walker, yard + Vec2{35, 0})};
    ASSERT_TRUE(UntilShot());
    EXPECT_EQ(Shots(), 4);
    ASSERT_TRUE(GameRun::Until([] { return Shots() == 0; }));
    for (const auto& enemy : nearer) EXPECT_NEAR(Lost(enemy), tower.stats->atk(), 0.01f);
    EXPECT_EQ(Lost(farthest), 0);
}

TEST_F(Shooters, ABalloonBurstsOnAnybodyWhomItBrushesEvenWhenItsTargetHasFallen) {
    OpenFor(balloonbomb);
    Build(balloonbomb, yard);
    for (const int passed : {walker, digger}) {
        const auto target = Dummy(walker, yard + Vec2{70, 0});
        ASSERT_TRUE(UntilShot());
        // Dies with the balloon on its way, and the others come only now, so that this shot can't
        // have been aimed at them.
        target->Die();
        Enemies::tr().AddChild("tomb").SetWorldPosition(yard + Vec2{15, 0});
        const auto inTheWay = Dummy(passed, yard + Vec2{35, 0});
        const auto beside = Dummy(walker, yard + Vec2{35, 10});
        ASSERT_TRUE(GameRun::Until([] { return Shots() == 0; }));
        EXPECT_EQ(Lost(inTheWay) > 0, passed == walker);
        EXPECT_GT(Lost(beside), 0);
        inTheWay->Die();
        beside->Die();
    }
}

TEST_F(Shooters, APopgunnerShootsABalloonDownBeforeItBursts) {
    OpenFor(balloonbomb);
    Build(balloonbomb, yard);
    const auto gunner = Dummy(json_enemy::Get_id("popgun"), yard + Vec2{60, 0});
    ASSERT_TRUE(UntilShot());
    ASSERT_TRUE(GameRun::Until([&] { return Enemy_shoot::Shoot(*gunner) || Shots() == 0; }));
    // The wait also ends if the balloon bursts by itself, so the gunner's full health below is
    // what tells the two apart.
    EXPECT_EQ(Shots(), 0);
    GameRun::Pass(2);
    EXPECT_EQ(Lost(gunner), 0);
}

TEST_F(Shooters, ABoltPiercesAllInItsStripUntilAMirrorTurnsIt) {
    OpenFor(crossbow);
    const float atk = Build(crossbow, yard).stats->atk();
    const std::array outside{Dummy(walker, yard + Vec2{25, 20}), Dummy(walker, yard + Vec2{0, -25})};
    // Too far off to draw a shot, yet in the path of a bolt that somebody nearer draws.
    const auto beyond = Dummy(walker, yard + Vec2{0, 200});
    GameRun::Pass(3);
    EXPECT_EQ(Shots(), 0);

    const auto atTheEdge = Dummy(walker, yard + Vec2{13, 40});
    ASSERT_TRUE(GameRun::Until([&] { return Lost(beyond) > 0; }));
    EXPECT_NEAR(Lost(atTheEdge), atk, 0.01f);
    EXPECT_NEAR(Lost(beyond), atk, 0.01f);
    // Straight up the strip, not at the enemy that drew it, which stands at about 72 degrees.
    EXPECT_EQ(FirstShot().Rotation(), 90);

    const engine::Ref bolt(&FirstShot());
    const auto mirror = Dummy(json_enemy::Get_id("mirrorshell"), yard + Vec2{0, 240});
    ASSERT_TRUE(GameRun::Until([&] { return Lost(mirror) > 0; }));
    EXPECT_NE(bolt->Rotation(), 90);
    // Allows -10 to 190, so a bolt sent straight back, at -90 or 270, fails.
    EXPECT_NEAR(bolt->Rotation(), 90, 100);
    EXPECT_EQ(Lost(outside[0]) + Lost(outside[1]), 0);
}

TEST_F(Shooters, ArrowsRainOnTheMarkedSpotUnlessTheirTowerGoesFirst) {
    OpenFor(volley);
    Unit& tower = Build(volley, yard);
    const Vec2 spot = yard + Vec2{50, 0};
    const auto target = Dummy(walker, spot);
    GameRun::Pass(tower.stats->cool_atk() + 0.5f);
    target->Die();
    GameRun::Pass(0.6f);
    EXPECT_EQ(Shots(), tower.stats->bullet_count());
    for (const engine::Node* arrow : v::trBullet().Children())
        EXPECT_LE(arrow->WorldPosition().Distance(spot), tower.stats->hit_radius() + 0.01f);

    const auto next = Dummy(walker, spot + Vec2{0, 50});
    // Since the tower was built this makes cool_atk + 1.1 + cool_atk - 0.6, half a second past two
    // cool-downs, just as the first target died half a second past one.
    GameRun::Pass(tower.stats->cool_atk() - 0.6f);
    tower.Remove();
    GameRun::Pass(1);
    EXPECT_EQ(Shots(), 0);
    EXPECT_EQ(Lost(next), 0);
}

TEST_F(Shooters, ABallNeverGetsThroughAWallOfTowersOrOffTheField) {
    PutInDeck(superball);
    Open();
    const engine::Rect field = Map::field();
    const Vec2 place{30, 40};
    Buy(Build(superball, place), "cool_atk_up", 100);
    // The centres run from -180 to 200 in steps of 20, so those at 20 and 40 meet at 30, the
    // tower's own x.
    for (float x = place.x - 200; x < place.x + 200; x += 20)
        Build(wall, {x - 10, place.y + 40});  // a seam ahead

    float highest = place.y;
    for (float left = 10; left > 0; left -= GameRun::frame) {
        GameRun::Pass(GameRun::frame);
        for (const engine::Node* ball : v::trBullet().Children()) {
            ASSERT_TRUE(field.Contains(ball->WorldPosition()));
            highest = std::max(highest, ball->WorldPosition().y);
        }
    }
    // Balls must come near the wall as well as stop there: with none in flight, highest would stay
    // at 40, outside 64 to 72.
    EXPECT_NEAR(highest, place.y + 28, 4);
}

TEST_F(Shooters, AStarPassesWhomItCannotHurtAndStillHitsTheNext) {
    OpenFor(shuriken);
    Unit& tower = Build(shuriken, yard);
    ASSERT_TRUE(UntilShot());
    EXPECT_EQ(Shots(), 2);
    // The star must have left the muzzle, or the difference below has no direction.
    GameRun::Pass(0.05f);
    const Vec2 muzzle = tower.GetNode().Get("sprite/pos_shoot").WorldPosition();
    const Vec2 way = (FirstShot().WorldPosition() - muzzle).Normalized();
    const auto passed = Dummy(digger, yard + way * 25);
    const auto next = Dummy(walker, yard + way * 50);
    GameRun::Pass(0.4f);
    EXPECT_EQ(Lost(passed), 0);
    EXPECT_NEAR(Lost(next), tower.stats->atk(), 0.01f);
}

}  // namespace
}  // namespace orvanthal
