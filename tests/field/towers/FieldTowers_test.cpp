/*
 * Tests towers that work on an area, help others or hold, push or send back enemies, along with
 * the beam, the boomerang and the crystal's orb. OpenWith puts the towers a test needs into the
 * deck and opens the battle, Build sets them up and Dummy supplies enemies; then time is passed
 * until a shot, a loss or a removal shows. Many scenes stand around the yard, while OnTheWay is
 * for enemies that must walk. Dead enemies' objects are used again, and several tests check that
 * nothing clings to them.
 */
#include "battle/map/Map.h"
#include "data/battle/json_skill.h"
#include "enemies/effects/Enemy_buff_slow.h"
#include "platform/animation/Animator.h"
#include "platform/time/Clock.h"
#include "towers/ShootingRange.h"

namespace orvanthal {
namespace {

// The towers that act on an area or help in other ways, the lightwatch and the scout.
class FieldTowers : public ShootingRange {
protected:
    static constexpr int lightwatch = 1, crystal = 2, icicle = 3, seeker = 5, cannon = 7, thorns = 12,
                         keg = 13, temple = 14, portal = 16, artisan = 18, hammer = 19, mine = 20, swamp = 23,
                         puddle = 24, skyMine = 25, scout = 26, punch = 28, bugHouse = 33;
    static constexpr int wisp = 29, prismGolem = 129;
    static constexpr int supreme = 6;  // the highest grade

    // The deck must be filled before Open. The towers go into the slots from 0 upwards, each
    // freshly given in grade 0.
    static void OpenWith(const std::vector<int>& towerIds) {
        int slot = 0;
        for (const int towerId : towerIds) {
            const int owned = Give("unit", ItemManager_generator::get_unit_stats(towerId, 0));
            userData::Set_towerUniqueId_toCurrentDeck(slot++, owned);
        }
        Open();
    }
    static engine::Vec2 At(float x, float y = 0) { return yard + engine::Vec2{x, y}; }
    // On the map, where enemies have ground to walk on.
    static engine::Vec2 OnTheWay() { return Map::pos_base() + engine::Vec2{30, 70}; }
    // The short wait lets areas and towers notice that the enemy has come or gone.
    static void Put(const engine::Ref<Enemy>& enemy, engine::Vec2 place) {
        enemy->GetNode().SetWorldPosition(place);
        GameRun::Pass(0.05f);
    }
    static int EnemyCount() { return static_cast<int>(Enemies::Get_enemiesAll().size()); }
};

TEST_F(FieldTowers, EveryUpgradeOnOfferChangesItsStat) {
    // A snapshot to compare by value. A stat that is absent here would make its upgrade look as if
    // it changed nothing, so a new stat belongs in this list.
    const auto numbers = [](Unit_stat& s) {
        return std::tuple{s.hp,
                          s.atk(),
                          s.range(),
                          s.cool_atk(),
                          s.critical_rate(),
                          s.stun(),
                          s.ice(),
                          s.bounce_chance(),
                          s.atk_double_chance(),
                          s.splash_radius(),
                          s.produce_life(),
                          s.cool_produce(),
                          s.enemy_count(),
                          s.move_speed(),
                          s.bullet_count(),
                          s.enemy_slow_amount()};
    };
    for (const int towerId : json_unit::ids_unit) {
        OpenWith({towerId, lightwatch});
        ItemManager::get_base_stats(Owned(lightwatch)).Set("critical_rate", 0.1f);
        Unit& tower = Build(towerId, yard);
        // The temple's upgrades act on its neighbours, so for it the stats are read from a
        // lightwatch beside it.
        Unit_stat& felt = towerId == temple ? *Build(lightwatch, At(25, 5)).stats : *tower.stats;
        // Puts the temple's help into effect before the first snapshot; otherwise its mere start
        // could pass for the work of an upgrade.
        Units::CheckBuff();
        for (const UpgradeCard& card : json_unit::getIngame_upgradeCards(towerId)) {
            if (card.IsEmpty()) continue;
            const auto before = numbers(felt);
            tower.stats->Add_upgrade("upgrade", card.id);
            EXPECT_TRUE(numbers(felt) != before) << tower.tower_key << ", upgrade " << card.id;
        }
        Battle::End("giveup");
    }
}

// A hit on one that is still held counts for nothing.
TEST_F(FieldTowers, EachFreezeAndStunUpgradeHoldsAnEnemyForLonger) {
    for (const int towerId : {icicle, thorns, hammer}) {
        userData::Set_towerUniqueId_toCurrentDeck(
            0, Give("unit", ItemManager_generator::get_unit_stats(towerId, supreme)));
        Open();
        Unit& tower = Build(towerId, yard);
        const auto enemy = Dummy(walker, yard);
        // Looks 600 times, 0.05 seconds apart, which makes 30 seconds, and counts the looks that
        // find the enemy held: 120 would mean 6 seconds. It gets its hit points and place back
        // before each look, so it neither dies nor leaves.
        const auto timeHeld = [&] {
            int looks = 0;
            for (int i = 0; i < 600; ++i) {
                enemy->stats->hp = plenty;
                Put(enemy, yard);
                looks += enemy->isStunned;
            }
            return looks;
        };
        int before = timeHeld();
        for (const UpgradeCard& card : json_unit::getIngame_upgradeCards(towerId)) {
            if (card.key != "ice_up" && card.key != "stun_up") continue;
            // Each level is measured against the one before, not against the start, so a level
            // without effect cannot hide behind an earlier one.
            for (int i = 0; i < card.upgrade_max; ++i) {
                tower.stats->Add_upgrade("upgrade", card.id);
                const int now = timeHeld();
                EXPECT_GT(now, before) << tower.tower_key << ", " << i + 1;
                before = now;
            }
        }
        Battle::End("giveup");
    }
}

TEST_F(FieldTowers, ABeamHitsAllInLineOnceAlsoInSlowMotion) {
    OpenWith({lightwatch});
    Unit& tower = Build(lightwatch, yard);
    GameRun::Pass(0.5f);  // it drops in
    const engine::Vec2 lamp = tower.GetNode().Get("sprite/pos_shoot").WorldPosition() - engine::Vec2{0, 5};
    const auto near = Dummy(walker, lamp + engine::Vec2{30, 0});
    const auto far = Dummy(walker, lamp + engine::Vec2{tower.stats->range(), 0});
    const auto aside = Dummy(walker, lamp + engine::Vec2{40, 20});
    ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
    // Slowed only once the beam is out, so that it touches the same enemies for many frames; each
    // may still lose just one attack.
    engine::Clock::SetScale(0.1f);
    GameRun::Pass(4);
    EXPECT_NEAR(Lost(near), tower.stats->atk(), 0.01f);
    EXPECT_NEAR(Lost(far), tower.stats->atk(), 0.01f);
    EXPECT_EQ(Lost(aside), 0);
}

TEST_F(FieldTowers, ABeamCollectsForTheSameRealTimeAtEverySpeed) {
    OpenWith({lightwatch});
    Unit& tower = Build(lightwatch, yard);
    GameRun::Pass(0.5f);
    const engine::Vec2 inBeam = At(40, 5);
    Dummy(walker, inBeam);
    // An enemy that steps in 0.1 seconds after the beam appears is hit and one after 0.2 is not,
    // at 1x as at 3x. Even a stopped clock lets the early one be hit.
    for (const auto& [speed, seconds, isHit] : {std::tuple{0.f, 0.1f, true},
                                                {1.f, 0.1f, true},
                                                {1.f, 0.2f, false},
                                                {3.f, 0.1f, true},
                                                {3.f, 0.2f, false}}) {
        engine::Clock::SetScale(1);
        // First no beam, then a new one: the seconds must count from a beam's beginning, not from
        // somewhere in its middle.
        ASSERT_TRUE(GameRun::Until([] { return Shots() == 0; }));
        ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
        engine::Clock::SetScale(speed);
        GameRun::Pass(seconds);
        const auto late = Dummy(walker, inBeam);
        GameRun::Pass(0.2f);
        EXPECT_EQ(Lost(late), isHit ? tower.stats->atk() : 0) << speed << "x, after " << seconds;
        late->Die();
    }
}

TEST_F(FieldTowers, ThePrismGolemThrowsTheLightBackAndMayBreakTheTowerWithIt) {
    OpenWith({lightwatch});
    const engine::Ref<Unit> tower = Build(lightwatch, yard);
    const float atk = tower->stats->atk();
    const auto golem = Dummy(prismGolem, At(30));
    const auto behind = Dummy(walker, At(50, 5));
    ASSERT_TRUE(GameRun::Until([&] { return Lost(golem) > 0; }));
    // The thrown-back light costs the tower the golem's own attack, and it counts as a second shot
    // beside the beam.
    EXPECT_NEAR(tower->stats->hp, tower->stats->hp_max() - golem->stats->atk, 0.01f);
    EXPECT_EQ(Shots(), 2);

    // With so little left the next reflection breaks the tower. atk was read beforehand because
    // the tower is gone by the last check, which shows that its second beam still did its harm.
    tower->stats->hp = 0.1f;
    ASSERT_TRUE(GameRun::Until([&] { return !tower; }));
    EXPECT_NEAR(Lost(behind), 2 * atk, 0.01f);
}

TEST_F(FieldTowers, ThornsStunOnlySurvivorsAndTheHammerAllInItsRange) {
    OpenWith({thorns, hammer});
    Build(thorns, yard);
    const auto tough = Dummy(walker, yard);
    const auto frail = Dummy(walker, yard, 1);
    ASSERT_TRUE(GameRun::Until([&] { return !frail; }));
    EXPECT_TRUE(tough->isStunned);
    // A stun aimed at the frail one as it died would turn up on whoever gets its object next.
    EXPECT_FALSE(Dummy(walker, At(0, 200))->isStunned);  // the frail one's object

    const float range = Build(hammer, At(0, 400)).stats->range();
    const auto inside = Dummy(walker, At(range - 1, 395));
    const auto outside = Dummy(walker, At(range + 1, 395));
    ASSERT_TRUE(GameRun::Until([&] { return Lost(inside) > 0; }));
    EXPECT_TRUE(inside->isStunned);
    EXPECT_EQ(Lost(outside), 0);
}

TEST_F(FieldTowers, BlastsWeakenToTheirRimAndABrokenMineIsFeeble) {
    OpenWith({mine, keg, temple});
    struct Case {
        int towerId;
        bool isBroken;
        float strength;
    };
    float y = 0;
    float drawnScale = 0;
    for (const Case& c : {Case{mine, false, 1}, {mine, true, 0.3f}, {keg, true, 1}, {temple, true, 1}}) {
        SCOPED_TRACE(c.towerId);
        y += 200;
        const engine::Ref<Unit> tower = Build(c.towerId, At(0, y));
        const float damage = c.strength * tower->stats->atk();
        const float radius = tower->stats->splash_radius();
        // A mine's blast is cut off at its range but fades by its splash radius; for the others
        // both are the same length.
        const float reach = c.towerId == mine ? tower->stats->range() : radius;  // mines have both
        const float feet = c.towerId == mine ? y : y - 5;
        const auto middle = Dummy(walker, At(0, feet));
        const auto nearRim = Dummy(walker, At(0.75f * reach, feet));
        const auto outside = Dummy(walker, At(reach + 1, feet));
        const auto above = Dummy(flier, At(0, feet));
        GameRun::Pass(0.1f);
        if (c.isBroken) tower->TakeDamage(plenty);
        ASSERT_TRUE(GameRun::Until([&] { return !tower; }));
        EXPECT_NEAR(Lost(middle), damage, 0.01f);
        // The harm falls in a line to 0.3 at the full radius. For a keg, three quarters of the way
        // out, that leaves 1 - 0.7 * 0.75 = 0.475 of the damage.
        EXPECT_NEAR(Lost(nearRim), (1 - 0.7f * 0.75f * reach / radius) * damage, 0.01f);
        EXPECT_EQ(Lost(outside) + Lost(above), 0);
        const float scale = v::trFxs().Get("fx_explosion_cannon").Scale().x / reach;
        if (drawnScale == 0) drawnScale = scale;
        EXPECT_FLOAT_EQ(scale, drawnScale) << "drawn as wide as it hurts";
        GameRun::Pass(2);  // the drawing fades
    }
}

TEST_F(FieldTowers, ASwampEndsItsOwnSlowAndNoOther) {
    OpenWith({swamp, puddle});
    Unit& deep = Build(swamp, yard);
    const float deepSlow = deep.stats->enemy_slow_amount();
    const float shallowSlow = Build(puddle, At(25)).stats->enemy_slow_amount();
    const auto enemy = Dummy(walker, At(-100));
    const auto bat = Dummy(flier, At(-100));
    // The share of speed lost: walking at 7 where the stats say 10 is a slow of 0.3.
    const auto slowOf = [](const engine::Ref<Enemy>& e) {
        return 1 - e->move_speed_current() / e->stats->move_speed_current();
    };

    Put(enemy, yard);
    EXPECT_NEAR(slowOf(enemy), deepSlow, 0.001f);
    Enemy_buff_slow::Put_on(*enemy, 0.1f, 2);  // a weaker skill neither replaces it nor ends with it
    EXPECT_NEAR(slowOf(enemy), deepSlow, 0.001f);
    // A stop between the two centres; leaving the swamp must not take the puddle's slow along.
    Put(enemy, At(15));
    Put(enemy, At(25));
    EXPECT_NEAR(slowOf(enemy), shallowSlow, 0.001f);
    Put(enemy, At(100));
    // Clear of both areas the skill's slow comes back to light, since its 2 seconds are not yet
    // over.
    EXPECT_NEAR(slowOf(enemy), 0.1f, 0.001f);

    Enemy_buff_slow::Put_on(*bat, 0.1f, 2);
    for (const engine::Vec2 place : {yard, At(100)}) {
        Put(bat, place);
        EXPECT_NEAR(slowOf(bat), 0.1f, 0.001f);
    }

    // Two seconds in the swamp let the skill run out. The enemy then dies while still slowed, and
    // the next one, in the same object and place, must be slowed afresh.
    Put(enemy, yard);
    GameRun::Pass(2);
    enemy->Die();
    const auto reborn = Dummy(walker, yard);
    GameRun::Pass(0.05f);
    EXPECT_NEAR(slowOf(reborn), deepSlow, 0.001f);
    deep.Remove();
    EXPECT_NEAR(slowOf(reborn), 0, 0.001f);
}

TEST_F(FieldTowers, APortalSendsBackSoManyHealedAndTougherButNoneThatIsImmune) {
    OpenWith({portal});
    Buy(Build(portal, yard), "portal_up");
    const auto golem = Dummy(prismGolem, yard);
    const std::vector enemies{Dummy(walker, yard), Dummy(flier, yard), Dummy(digger, yard)};
    for (const auto& enemy : enemies) enemy->stats->hp = 1;
    // Back at the first spawn point, healed, and with hit points and their maximum raised to 1.1
    // times plenty.
    const auto isSentBack = [](const engine::Ref<Enemy>& enemy) {
        return enemy->Position().Distance(Map::spawnPoints.front()->WorldPosition()) < 1 &&
               enemy->stats->hp == plenty * 1.1f && enemy->stats->hp_max == enemy->stats->hp;
    };
    ASSERT_TRUE(GameRun::Until([&] { return std::ranges::any_of(enemies, isSentBack); }));
    // The first trip takes two of the three at the same moment; the third has to wait.
    EXPECT_EQ(std::ranges::count_if(enemies, isSentBack), 2);
    EXPECT_EQ(golem->Position(), yard);
}

TEST_F(FieldTowers, APortalLetsAnEnemyPassAfterFiveTripsAlsoOneThatHasChanged) {
    OpenWith({portal});
    Unit& tower = Build(portal, yard);
    const auto& motion = tower.GetNode().Get<engine::Animator>();
    // Counts how often the portal sends this enemy away, at most so many times. Each round it has
    // the cooldown and a second more; an enemy still exactly on the spot has been let through.
    const auto tripsOf = [&](engine::Ref<Enemy> enemy, int most) {
        int trips = 0;
        for (; trips < most; ++trips) {
            enemy->GetNode().SetWorldPosition(yard);
            GameRun::Pass(tower.stats->cool_atk() + 1);
            if (enemy->Position() == yard) break;
        }
        return trips;
    };
    const auto bat = Dummy(flier, yard);
    EXPECT_EQ(tripsOf(bat, 3), 3);
    bat->Change_toEnemy("worm");
    // The change made a new enemy object, the only one in the battle, so it is fetched anew and
    // kept from walking.
    const auto worm = Enemies::Get_enemiesAll().front();
    worm->SetEnabled(false);
    // 3 trips as a bat and 2 as a worm make the five: the count goes over to the new enemy.
    EXPECT_EQ(tripsOf(worm, 9), 2);
    EXPECT_EQ(motion.State(), "open") << "for whoever comes next";
    EXPECT_EQ(tripsOf(Dummy(walker, yard), 1), 1);
}

TEST_F(FieldTowers, HurtTheImmuneButNeitherFreezeNorStunNorPushThem) {
    OpenWith({icicle, thorns, punch});
    float y = 0;
    for (const auto& [towerId, immune] : {std::pair{icicle, "snowimp"},
                                          {icicle, "frostbat"},
                                          {icicle, "snowduchess"},
                                          {thorns, "stormmarshal"},
                                          {punch, "kinglump"}}) {
        SCOPED_TRACE(immune);
        y += 200;
        Build(towerId, At(0, y));
        const auto enemy = Dummy(json_enemy::Get_id(immune), At(0, towerId == thorns ? y : y + 18));
        ASSERT_TRUE(GameRun::Until([&] { return Lost(enemy) > 0; }));
        EXPECT_FALSE(enemy->isStunned || enemy->isSettling);
    }
}

TEST_F(FieldTowers, APunchKnocksAwayAndTheEnemyWalksOn) {
    OpenWith({punch});
    // Waiting out the cooldown first has the punch ready when the enemy comes, before it can walk
    // on far.
    GameRun::Pass(Build(punch, OnTheWay()).stats->cool_atk() + 0.1f);
    const auto enemy = Dummy(walker, OnTheWay() + engine::Vec2{0, 18});
    enemy->SetEnabled(true);
    ASSERT_TRUE(GameRun::Until([&] { return enemy->isSettling; }));
    ASSERT_TRUE(GameRun::Until([&] { return !enemy->isSettling; }));
    const engine::Vec2 landed = enemy->Position();
    EXPECT_GT(landed.Distance(OnTheWay()), 26);
    EXPECT_TRUE(GameRun::Until([&] { return enemy->Position().y < landed.y - 10; }));
}

TEST_F(FieldTowers, TheEyeShowsAWispAndLetsGoOfItWhenItDies) {
    OpenWith({seeker});
    const auto enemy = Dummy(wisp, OnTheWay() + engine::Vec2{0, 40});
    enemy->SetEnabled(true);
    GameRun::Pass(0.1f);
    ASSERT_TRUE(enemy->stats->is_cloaking);

    const auto& eye = Build(seeker, OnTheWay()).GetNode().Get<engine::Animator>();
    GameRun::Pass(0.1f);
    EXPECT_FALSE(enemy->stats->is_cloaking);
    EXPECT_EQ(eye.State(), "lock");
    enemy->Die();
    Dummy(wisp, yard);  // the same object, far away
    GameRun::Pass(0.1f);
    // The eye must let go although the object it had locked on is alive again elsewhere.
    EXPECT_EQ(eye.State(), "close");
}

TEST_F(FieldTowers, TheCrystalPaysWhenItsOrbArrivesAndTheArtisanWhenHeLeaves) {
    OpenWith({crystal, artisan});
    const int removals = Battle::count_remove_card;
    const engine::Ref<Unit> hut = Build(artisan, yard);
    Unit& tower = Build(crystal, OnTheWay());
    ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
    // Read while the orb is in flight: the pay must come with its arrival, not with its launch.
    const float exp = Battle::tower_point_exp;
    ASSERT_TRUE(GameRun::Until([] { return Shots() == 0; }));
    EXPECT_NEAR(Battle::tower_point_exp - exp, tower.stats->produce_life(), 0.01f);
    EXPECT_EQ(Battle::count_remove_card, removals);

    engine::Clock::SetScale(3);
    ASSERT_TRUE(GameRun::Until([&] { return !hut; }));
    EXPECT_EQ(Battle::count_remove_card, removals + 1);
}

TEST_F(FieldTowers, FurtherCannonsAndCrystalsHelpTheFirstWhenTheDeckHasTheArtifactForIt) {
    constexpr int cannoneersMedal = 7, singingGeode = 9;
    // The artifacts must lie in the deck before OpenWith starts the battle.
    for (int slot = 0; const int artifact : {cannoneersMedal, singingGeode}) {
        userData::Set_artifactUniqueId_toCurrentDeck(
            slot++, Give("artifact", ItemManager_generator::get_artifact_stats(artifact, supreme)));
    }
    OpenWith({cannon, crystal});
    const auto buildTwoMore = [](int towerId) {
        // So far off that the new towers cannot reach the enemy; what it loses more comes from the
        // first one.
        for (const float y : {300.f, 600.f}) Build(towerId, At(0, y));
    };

    Build(cannon, yard);
    const auto enemy = Dummy(walker, At(40));
    ASSERT_TRUE(GameRun::Until([&] { return Lost(enemy) > 0; }));
    const float alone = Lost(enemy);
    enemy->stats->hp = plenty;
    buildTwoMore(cannon);
    ASSERT_TRUE(GameRun::Until([&] { return Lost(enemy) > 0; }));
    // The first cannon gains once for each further one: with an amount of 0.1 it would hit for 1.2
    // times as much as alone.
    EXPECT_NEAR(Lost(enemy), alone * (1 + 2 * json_skill::Get_amount("dmg_cannon_count_5")), 0.01f);
    enemy->Die();

    const float alonePaid = Build(crystal, OnTheWay()).stats->produce_life();
    ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
    const float exp = Battle::tower_point_exp;
    // Built after the orb has set off, so the bonus must be reckoned when it arrives.
    buildTwoMore(crystal);
    ASSERT_TRUE(GameRun::Until([] { return Shots() == 0; }));
    EXPECT_NEAR(Battle::tower_point_exp - exp,
                alonePaid * (1 + 2 * json_skill::Get_amount("towerpoint_lifecrystal_count_5")), 0.01f);
}

TEST_F(FieldTowers, AnOrbTakesTheSameTimeHoweverFarTheBarIs) {
    OpenWith({crystal});
    const auto secondsFrom = [](engine::Vec2 place) {
        Unit& tower = Build(crystal, place);
        EXPECT_TRUE(GameRun::Until([] { return Shots() > 0; }));
        const double start = engine::Clock::Now();
        EXPECT_TRUE(GameRun::Until([] { return Shots() == 0; }));
        tower.Remove();
        return engine::Clock::Now() - start;
    };
    EXPECT_NEAR(secondsFrom(OnTheWay()), secondsFrom(yard), GameRun::frame / 2);
}

TEST_F(FieldTowers, TheBugHouseCallsFeebleWormsUntilTheWavesAreOver) {
    OpenWith({bugHouse});
    Dummy(walker, yard);  // keeps the battle from being won
    Unit_stat& stats = *Build(bugHouse, At(100)).stats;
    ASSERT_TRUE(GameRun::Until([] { return EnemyCount() > 1; }));
    ASSERT_EQ(EnemyCount(), 1 + stats.enemy_count());
    for (const auto& enemy : Enemies::Get_enemiesAll()) {
        if (enemy->enemy_key != "worm") continue;
        EXPECT_LE(enemy->stats->hp_max, 1);
        EXPECT_LT(enemy->Position().Distance(Map::spawnPoints.front()->WorldPosition()), 15);
        enemy->Die();
    }

    v::trSystem().Get<Enemies>().isEnd_wave = true;
    // Longer than the pause between two calls, so a further call would have shown itself.
    GameRun::Pass(stats.cool_spawn() + 1);
    EXPECT_EQ(EnemyCount(), 1);
}

TEST_F(FieldTowers, TheScoutHitsWhomHisBoomerangBeginsToTouchButThrowsNoneWhileHeWalks) {
    OpenWith({scout});
    Unit& soldier = Build(scout, OnTheWay());
    // far stands where the boomerang turns and is touched once, between is passed on the way out
    // and back, near is off its path.
    const auto far = Dummy(walker, OnTheWay() + engine::Vec2{0, 55});
    const auto between = Dummy(walker, OnTheWay() + engine::Vec2{0, 27});
    const auto near = Dummy(walker, OnTheWay() + engine::Vec2{30, -20});
    ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
    ASSERT_TRUE(GameRun::Until([] { return Shots() == 0; }));
    EXPECT_NEAR(Lost(far), soldier.stats->atk(), 0.01f) << "it turns on him";
    EXPECT_NEAR(Lost(between), 2 * soldier.stats->atk(), 0.01f) << "there and back";
    EXPECT_EQ(Lost(near), 0);

    const engine::Vec2 goal = OnTheWay() + engine::Vec2{0, 50};
    soldier.MoveTo(goal.x, goal.y);
    ASSERT_TRUE(GameRun::Until([] { return Shots() > 0; }));
    EXPECT_LT(soldier.GetNode().WorldPosition().Distance(goal), 1);
}

TEST_F(FieldTowers, WhatTheyHaveBegunEndsWithTheTowerOrTheBattle) {
    for (const int towerId : {lightwatch, hammer, scout}) {
        for (const bool isGivenUp : {false, true}) {
            SCOPED_TRACE(towerId);
            OpenWith({towerId});
            Unit& tower = Build(towerId, yard);
            const auto enemy = Dummy(walker, At(25));
            const auto& motion = tower.GetNode().Get<engine::Animator>();
            // Ends it after the shooting motion has begun but before harm is done, since the enemy
            // must lose nothing.
            ASSERT_TRUE(GameRun::Until([&] { return motion.State() == "shoot"; }));
            isGivenUp ? Battle::End("giveup") : tower.Remove();
            GameRun::Pass(1.5f);
            EXPECT_EQ(Shots(), 0);
            // The battle is over in this case, so its enemy is no longer asked and End is not
            // called a second time.
            if (isGivenUp) continue;
            EXPECT_EQ(Lost(enemy), 0);
            Battle::End("giveup");
        }
    }
}

}  // namespace
}  // namespace orvanthal
