/*
 * Enemies are tested here one rule at a time in a running battle: how they are hurt, slowed,
 * stunned and cloaked, what they pay and what they leave behind. A test opens the battle first,
 * then builds, spawns through the director and hits by calling TakeDamage directly, so that no
 * tower has to aim. Hits of 0 damage are common, because they set off what an enemy does when
 * struck without bringing it nearer to death. Time passes only where a test steps the loop, so
 * consecutive calls happen in the same moment. The last test alone lets real waves come.
 */
#include "battle/Battle_towerPoint.h"
#include "battle/fx/SpriteRed.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_wave.h"
#include "data/progress/json_quest.h"
#include "enemies/EnemyTest.h"
#include "enemies/effects/Enemy_buff_slow.h"
#include "enemies/effects/Enemy_buff_stun.h"
#include "enemies/waves/Enemy_generator_fixed.h"
#include "platform/navigation/Agent.h"
#include "platform/time/Clock.h"

namespace orvanthal {
namespace {

// Strikes its victim from inside the frame's update, as something in the game would, and not
// between two steps of the loop. It lets go of the victim after one hit, so each assignment gives
// exactly one blow.
class Striker final : public engine::Component {
public:
    void update() override {
        if (victim) victim->TakeDamage(0, "skill", false);
        victim = nullptr;
    }
    engine::Ref<Enemy> victim;
};

}  // namespace

// Loads one snail with all that could stick to it (a shot in flight, fatigue, a slow, a stun, a
// push), kills it and looks for traces in the next one. Had any slow or stun survived, the second
// snail would cover less than half its default speed in half a second.
TEST_F(EnemyTest, NothingOfOneLifeReachesTheNext) {
    BeginWithoutWaves();
    const auto walls = SealTheNeck();
    const auto first = Put("snail", {30, 19});
    // The shot has to be in the air before the snail dies, or the comparison of the walls at the
    // end would prove nothing.
    ASSERT_TRUE(Within(5, [] { return v::trBullet().ChildCount() > 0; }));
    for (int hit = 0; hit < 50; ++hit) first->TakeDamage(0, "skill", false);
    first->GetNode().Add<Enemy_buff_slow>().Init(0.5f, 100);
    Enemy_buff_stun::Put_on(*first, 100, "ice");
    first->ApplyForce(0, 0);
    const Enemy* object = first.Get();
    Kill(*first);
    EXPECT_FALSE(first);

    const auto second = Put("snail", {30, -30});
    // Both lives must share one object; with a fresh one the checks below would pass without
    // testing anything.
    ASSERT_EQ(second, object);
    EXPECT_FALSE(second->targetUnit);
    GameRun::Pass(0.5f);
    EXPECT_NEAR(second->Position().Distance({30, -30}), second->stats->move_speed_default / 2, 0.5f);
    // A shot that still landed would leave one wall with fewer hit points than the others,
    // whichever wall it was.
    for (const auto& wall : walls) EXPECT_EQ(wall->stats->hp, walls[0]->stats->hp) << "its shot went with it";
}

TEST_F(EnemyTest, TheStrongestSlowCountsAndOutweighsADash) {
    BeginWithoutWaves();
    const auto enemy = Put("crazybeard");
    const auto pace = [&] { return enemy->agent->Speed() / enemy->stats->move_speed_default; };
    enemy->TakeDamage(0, "skill", false);
    EXPECT_FLOAT_EQ(pace(), 7);
    // The slows replace the dash instead of multiplying with it: 7 times the pace with a slow of
    // 0.3 and one of 0.95 gives neither 4.9 nor 0.35. The 0.95 would leave 0.05, so the expected
    // 0.1 is the lowest pace a slow can cause. With the swamp stopped, the weaker slow counts
    // again: 1 - 0.3 = 0.7.
    enemy->GetNode().Add<Enemy_buff_slow>().Init(0.3f, 2);
    auto& swamp = enemy->GetNode().Add<Enemy_buff_slow>();
    swamp.Init(0.95f, 99999);
    EXPECT_NEAR(pace(), 0.1f, 1e-5);
    swamp.Stop();
    EXPECT_FLOAT_EQ(pace(), 0.7f);
    swamp.Init(0.5f, 1);  // in the moment before it goes
    GameRun::Pass(0.5f);
    EXPECT_FLOAT_EQ(pace(), 0.5f);
    GameRun::Pass(2);
    EXPECT_FLOAT_EQ(pace(), 1);

    // Put_on renews the one slow it manages, unlike the two separate components above. The second
    // call brings its own strength, 1 - 0.2 = 0.8, but keeps the longer duration of 3 seconds and
    // counts it from that call. So the slow still holds after 2.8 seconds and is over after 3.3.
    Enemy_buff_slow::Put_on(*enemy, 0.5f, 3);
    GameRun::Pass(1);
    Enemy_buff_slow::Put_on(*enemy, 0.2f, 1);
    EXPECT_FLOAT_EQ(pace(), 0.8f) << "the newest one counts, for the longer time";
    GameRun::Pass(2.8f);
    EXPECT_FLOAT_EQ(pace(), 0.8f);
    GameRun::Pass(0.5f);
    EXPECT_FLOAT_EQ(pace(), 1);
}

// The phantom has to go first: the HUD is searched as a whole, and a scamp still standing on the
// field would have its bar found in the phantom's turn.
TEST_F(EnemyTest, OnlyAPhantomFloatsOnWhenStunnedAndShowsNothingOfIt) {
    BeginWithoutWaves();
    for (const char* key : {"phantom", "scamp"}) {
        const bool isPhantom = key == std::string_view("phantom");
        const auto enemy = Put(key);
        Enemy_buff_stun::Put_on(*enemy, 100, "stun");
        Enemy_buff_slow::Put_on(*enemy, 0.9f, 100);
        GameRun::Pass(1);
        // One second has passed, so the way covered equals the speed: the full default for the
        // phantom in spite of a slow of 0.9, and nothing for the scamp.
        const float way = isPhantom ? enemy->stats->move_speed_default : 0;
        EXPECT_NEAR(enemy->Position().Distance(meadow), way, 0.5f) << key;
        EXPECT_EQ(v::trHudDynamic().Find("progress_hp") != nullptr, !isPhantom);
    }
}

TEST_F(EnemyTest, BarsAndNumbersAreSwitchedOffOneWithoutTheOther) {
    BeginWithoutWaves();
    const auto isShown = [](std::string_view name) { return v::trHudDynamic().Find(name) != nullptr; };
    for (const bool hasBars : {true, false}) {
        for (const bool hasNumbers : {true, false}) {
            userData::Set_is_progressBar(hasBars);
            userData::Set_is_damageNum(hasNumbers);
            GameRun::Pass(1);  // until the last number is gone
            const auto enemy = Put("dinosaur");
            enemy->TakeDamage(1, "skill", false);
            GameRun::Pass(0.1f);
            EXPECT_EQ(isShown("progress_hp"), hasBars);
            EXPECT_EQ(isShown("tDamage_general"), hasNumbers);
            // It has to leave before the next round, or its bar would be found there although bars
            // are switched off.
            enemy->Die();
        }
    }
}

TEST_F(EnemyTest, AHitIsWhatTheKindMakesOfIt) {
    struct Case {
        const char* enemy;
        const char* from;
        // The hits fall one after the other on the same enemy, so a later one meets whatever the
        // earlier one set off.
        std::vector<float> hits;  // shares of its hit points
        float left;
    };
    // The rest tells what the kind did with the hit. Shieldback loses 0.1 of a 0.2 hit from tower
    // 0, which is half, and 0.26 of the same hit from a cannon, which is 1.3 times as much. The
    // mummy falls from 1 to 0.2 and heals 0.5, which makes 0.7; the next 0.5 then leaves 0.2, with
    // no second healing.
    const Case cases[] = {
        {"shieldback", json_unit::tower_key(0).c_str(), {0.2f}, 0.9f},
        {"shieldback", "cannon", {0.2f}, 0.74f},
        {"shieldback", "skill", {0.2f}, 0.8f},
        {"ghost", "skill", {0.2f, 0.2f}, 0.8f},  // cloaked for the second
        {"mummy", "skill", {0.8f}, 0.7f},
        {"mummy", "skill", {0.8f, 0.5f}, 0.2f},  // it heals only once
    };
    BeginWithoutWaves();
    for (const Case& each : cases) {
        const auto enemy = Put(each.enemy);
        for (const float hit : each.hits) enemy->TakeDamage(hit * enemy->stats->hp_max, each.from, false);
        EXPECT_NEAR(enemy->stats->hp / enemy->stats->hp_max, each.left, 1e-4)
            << each.enemy << ' ' << each.from;
    }
}

// Hits come 1.1 seconds apart, at 0, 1.1, 2.2, 3.3, 4.4 and 5.5. Those at 0, 2.2 and 4.4 wound;
// the others fall into the two seconds after a wound. A hit that misses must not renew the cloak,
// or only the first of the six would count. The last cloak ends at 6.4, before the second series
// starts at 6.6.
TEST_F(EnemyTest, AGhostHidesForTwoSecondsAfterEachHitUnlessAnEyeSeesIt) {
    constexpr int seekersEye = 5;
    BeginWithoutWaves();
    LendEveryTower();
    const auto ghost = Put("ghost");
    ghost->SetEnabled(false);  // it stays where it is
    const auto woundsOfSixHits = [&] {
        int wounds = 0;
        for (int hit = 0; hit < 6; ++hit) {
            // Hit points are compared right around the call, so that whatever the tower does to
            // the ghost in between is not counted as a wound.
            const float before = ghost->stats->hp;
            ghost->TakeDamage(0.1f, "skill", false);
            if (ghost->stats->hp < before) ++wounds;
            GameRun::Pass(1.1f);
        }
        return wounds;
    };
    EXPECT_EQ(woundsOfSixHits(), 3);
    Build(seekersEye, meadow + engine::Vec2{20, 0});
    EXPECT_EQ(woundsOfSixHits(), 6);
}

TEST_F(EnemyTest, JackFlashJumpsAtEveryFifteenthHit) {
    BeginWithoutWaves();
    const auto jack = Put("jackflash");
    std::vector<int> jumps;
    for (int hit = 1; hit <= 50; ++hit) {
        // No time passes between the hits, so a change of place can only come from the hit itself.
        const engine::Vec2 before = jack->Position();
        jack->TakeDamage(0, "skill", false);
        if (jack->Position() != before) jumps.push_back(hit);
    }
    EXPECT_EQ(jumps, (std::vector{15, 30, 45}));
}

TEST_F(EnemyTest, TheirShotsHurtMoreFromWaveToWave) {
    BeginWithoutWaves();
    const auto walls = SealTheNeck();
    const auto enemy = Put("shambler", {30, 19});
    // With an attack of 1 the lost hit points are the factor itself: 1 in the first wave, rising
    // evenly to 4 in the last.
    enemy->stats->atk = 1;
    const auto lost = [&] {
        float sum = 0;
        for (const auto& wall : walls) sum += wall->stats->hp_max() - wall->stats->hp;
        return sum;
    };
    const int last = Enemies::wave_id_max();
    for (const int wave : {0, last / 2, last}) {
        Director().wave_id = wave;
        const float before = lost();
        // The wait ends in the frame of the first loss, so the difference holds one shot, fired
        // under the wave set just above.
        ASSERT_TRUE(Within(5, [&] { return lost() > before; }));
        EXPECT_NEAR(lost() - before, 1 + 3 * static_cast<float>(wave) / static_cast<float>(last), 0.01f);
    }
}

TEST_F(EnemyTest, AFallPaysWhatTheKindIsWorthAndCountsForQuests) {
    BeginWithoutWaves();
    int fallen = 0;
    for (const char* key : {"mouse", "shambler", "kinglump"}) {
        Battle::tower_point = Battle::tower_point_max - 1;  // the next one takes more than they pay
        Battle::tower_point_exp = 0;
        Kill(*Put(key));
        const float worth = json_enemy::data.At(json_enemy::Get_id(key)).tp_weight;
        EXPECT_FLOAT_EQ(Battle::tower_point_exp, Battle_towerPoint::exp_reward * worth) << key;
        ++fallen;
        // Each of these quests counts every fall, whatever the kind, so after the second enemy
        // they all stand at 2.
        for (const int quest : json_quest::ids_kill) EXPECT_EQ(userData::GetQuest_state(quest), fallen);
    }
}

// Held among icicle towers it would be waited for for ever.
TEST_F(EnemyTest, HitsThatDoASnowImpGoodDoNotKeepItAliveForEver) {
    BeginWithoutWaves();
    const auto imp = Put("snowimp");
    int hits = 0;
    // At 0.03 a hit, 34 hits would kill an imp that gained nothing from them. More than 300 show
    // that the frost does heal it, and the bound of 1000 ends the loop if it would never die.
    for (; imp && hits < 1000; ++hits) imp->TakeDamage(0.03f * imp->stats->hp_max, "icicle", false);
    EXPECT_FALSE(imp);
    EXPECT_GT(hits, 300);
}

TEST_F(EnemyTest, AHitIsSeenInOneFrameAtEverySpeed) {
    BeginWithoutWaves();
    const auto enemy = Put("shambler");
    auto& striker = v::trFxs().AddChild("striker").Add<Striker>();
    for (const float scale : {0.1f, 1.0f, 3.0f}) {
        for (const int rate : {30, 60, 120}) {
            engine::Clock::SetScale(scale);
            striker.victim = enemy;
            int frames = 0;
            // Ten steps are 1 second of game time at 3x and 30 frames, but only 1/120 of a second
            // at 0.1x and 120 frames. A flash measured in game time would therefore last several
            // frames in one case and the whole round in another.
            for (int frame = 0; frame < 10; ++frame) {
                engine::Loop::Step(1 / static_cast<float>(rate));
                if (enemy->trSprite->Find<SpriteRed>()) ++frames;
            }
            EXPECT_EQ(frames, 1) << scale << "x at " << rate;
        }
    }
}

TEST_F(EnemyTest, EachLeavesWhatItsRowSays) {
    BeginWithoutWaves();
    Kill(*Put("gravedigger"));
    Kill(*Put("nestingdoll"));
    Put("kinglump")->Change_toEnemy("worm");
    const auto queen = Put("batqueen");
    // If a call took 5 hits, these would be 9: the fifth brings the first bats, and the killing
    // blow below is the tenth and brings the second pair.
    const int hits = 2 * queen->stats->spawn_enemy.hits - 1;  // the last blow makes it two calls
    for (int hit = 0; hit < hits; ++hit) queen->TakeDamage(0, "skill", false);
    Build(wallId, {-45, -45}).Remove();  // walks over the layer, on which a tomb lies now

    std::string keys;
    for (const auto& enemy : Enemies::Get_enemiesAll()) {
        keys += enemy->enemy_key + ' ';
        Kill(*enemy);
    }
    EXPECT_EQ(keys, "scamp scamp worm batqueen bat bat ");
    // Six were there. Only the queen falls to the blow, for the two scamps, the worm and the first
    // two bats count as newborn, and her last two bats join them: 6 - 1 + 2 = 7.
    EXPECT_EQ(Enemies::Get_enemiesAll().size(), 7u) << "newborns are spared, and the last hit freed two bats";
    EXPECT_EQ(Enemies::count(), 8);
    // Die() also removes newborns, which damage does not reach yet.
    for (const auto& enemy : Enemies::Get_enemiesAll()) enemy->Die();
    GameRun::Pass(10.1f);
    EXPECT_EQ(Enemies::count(), 0);
    EXPECT_TRUE(Map::tomb_instance.empty());
}

TEST_F(EnemyTest, SomeComeInPacksOrBringTheirFamilyAlong) {
    BeginWithoutWaves();
    const auto mother = Put("mamawriggler");
    const auto all = Enemies::Get_enemiesAll();
    EXPECT_EQ(all.size(), 9u);
    for (const auto& enemy : all) EXPECT_TRUE(enemy == mother || enemy->enemy_key == "worm");

    for (const char* key : {"mouse", "firefly", "worm", "shambler"}) {
        const int id = json_enemy::Get_id(key);
        const int before = Enemies::count();
        v::trSystemBattle().Add<Enemy_generator_fixed>().Init(id, 1, Director());
        // A kind without a group size still comes as one, hence the lower bound of 1. The count is
        // taken as a difference because the mother and her worms are still on the field.
        EXPECT_EQ(Enemies::count() - before, std::max(json_enemy::Get_groupCount(id), 1)) << key;
    }
}

TEST_F(EnemyTest, EveryKindWalksIsHurtAndDies) {
    BeginWithoutWaves();
    Build(wallId, {55, 55});
    for (const auto& [id, row] : json_enemy::data) {
        // Spawned without Put, so that it keeps its protection as a newborn; the wait below has to
        // outlast it before a hit can count.
        const auto enemy = Director().Spawn(id, meadow);
        GameRun::Pass(Enemy::newbornSeconds + 0.1f);
        EXPECT_LT(enemy->Position().y, meadow.y) << row.enemy_key;
        enemy->TakeDamage(0.1f, "skill", false);
        EXPECT_LT(enemy->stats->hp, enemy->stats->hp_max) << row.enemy_key;
        // Forty hits are enough to set off abilities that count them, such as the jump at every
        // fifteenth. The loop after it takes the first enemy anew each time, because a death
        // changes the list and may add to it.
        for (int hit = 0; hit < 40; ++hit) enemy->TakeDamage(0, "skill", false);
        while (!Director().active_enemies.empty()) Director().active_enemies.begin()->second->Die();
    }
}

TEST_F(EnemyTest, TheStageIsClearedWhenAllWavesHaveComeAndFallen) {
    BeginWithoutCards();
    const WaveRow& stage = json_wave::data.At("tiny").At(0);
    Director().Start_wave();
    int waves = 0;
    int inLastWave = 0;
    // The condition does the work as well: it is asked once a frame and fells whatever has come
    // since. All waves together get no more than wave_max times wave_duration seconds. Once the
    // battle is finished it returns at once, so the counts stay as they were.
    ASSERT_TRUE(Within(static_cast<float>(stage.wave_max * stage.wave_duration), [&] {
        if (Battle::isFinish) return true;
        for (const auto& enemy : Enemies::Get_enemiesAll()) {
            enemy->Die();
            waves = Director().wave_id + 1;
            if (Director().isEnd_wave) ++inLastWave;
        }
        return false;
    }));
    EXPECT_EQ(waves, stage.wave_max);
    EXPECT_GE(inLastWave, stage.enemy_min) << "the field was empty between them";
}

}  // namespace orvanthal
