#include <set>

#include "battle/Battle_skills.h"
#include "data/battle/json_config.h"
#include "data/battle/json_wave.h"
#include "enemies/EnemyTest.h"
#include "enemies/waves/Enemy_generator_default.h"

namespace orvanthal {

TEST_F(EnemyTest, StrengthGrowsWithStageAndWave) {
    // Values that differ from each other, so that none can stand in for another.
    json_config::data = Table<std::string, std::string>("config");
    json_config::data.Add("boss_move_speed_weight_boss_stage", "0.5");
    const struct {
        std::string kind;
        const char *start_hp, *stage_hp, *wave_hp, *wave_atk, *boss_hp;
    } weights[] = {
        {"mini", "3", "7", "2", "5", "11"},
        {"boss", "4", "9", "1.25", "6", "40"},
        {"infinite", "13", "17", "1.5", "8", "19"},
    };
    for (const auto& each : weights) {
        json_config::data.Add("start_hp_weight_" + each.kind, each.start_hp);
        json_config::data.Add("stage_hp_weight_" + each.kind, each.stage_hp);
        json_config::data.Add("wave_hp_weight_" + each.kind, each.wave_hp);
        json_config::data.Add("wave_atk_weight_" + each.kind, each.wave_atk);
        json_config::data.Add("boss_hp_weight_" + each.kind, each.boss_hp);
    }
    struct Case {
        const char* type;
        int stage;
        const char* enemy;
        float hpTimes, hpPlus, atkTimes, speed;  // in the third wave
    };
    const Case cases[] = {
        {"tiny", 10, "brute", 12, 70, 5, 1},
        {"challenge_part", 20, "pharaoh", 12 * 11, 140 * 11, 5, 1},
        {"boss", 2, "brute", 6.25f, 18, 6, 1},
        {"boss", 2, "pharaoh", 6.25f * 40, 18 * 40, 6, 0.5f},
        {"infinite", 0, "pharaoh", 2.25f * 19, 0, 8, 1},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(std::string(each.type) + ' ' + each.enemy);
        BeginWithoutCards(each.type, each.stage);
        Director().wave_id = 2;
        const WaveRow& stage = json_wave::data.At(Enemies::map_type_current()).At(each.stage);
        const auto enemy = Put(each.enemy);
        const Enemy_stats& stats = *enemy->stats;
        EXPECT_FLOAT_EQ(stats.hp_max, stage.start_hp * stats.row->hp_weight * each.hpTimes + each.hpPlus);
        EXPECT_FLOAT_EQ(stats.atk, stage.start_atk * stats.row->atk_weight * each.atkTimes);
        EXPECT_FLOAT_EQ(stats.move_speed_default, json_enemy::move_speed(enemy->enemy_id) * each.speed);
        Battle::End("giveup");
    }
}

TEST_F(EnemyTest, ThoseLeftAfterTheVeryLastStageStillBelongToIt) {
    const int last = json_wave::last_stage_id("boss");
    BeginWithoutCards("boss", last);
    const float hp = Put("bat")->stats->hp_max;
    Lobby_map::Set_selected_stageId(last + 1);  // as a clear does, before the server has answered
    EXPECT_EQ(Put("bat")->stats->hp_max, hp);
    EXPECT_EQ(Enemies::wave_id_max(), json_wave::wave_max("boss", last));
}

TEST_F(EnemyTest, ANinjaDodgesSomeArrowsAndNothingElse) {
    BeginWithoutWaves();
    const auto ninja = Put("ninja");
    const auto hitsOf = [&](std::string_view source) {
        ninja->stats->hp = ninja->stats->hp_max = 2000;
        for (int shot = 0; shot < 1000; ++shot) {
            ninja->Set_cloaking(false);
            ninja->TakeDamage(1, source, false);
        }
        return 2000 - ninja->stats->hp;
    };
    const float dodged = json_enemy::Get_dodge_byEnemyId("arrow", json_enemy::Get_id("ninja"));
    EXPECT_GT(dodged, 0);
    EXPECT_NEAR(hitsOf("arrow"), 1000 * (1 - dodged), 50);
    EXPECT_EQ(hitsOf("cannon"), 1000);
}

TEST_F(EnemyTest, AnEggThatBreaksAtOnceLeavesOnlyItsChick) {
    BeginWithoutWaves();
    Battle_skills::Regist("break_chickenegg_5");
    Battle_skills::Begin_skills();
    size_t broken = 0;
    for (int egg = 0; egg < 20; ++egg) {
        if (!Director().Spawn(json_enemy::Get_id("chickenegg"), meadow)) ++broken;
    }
    GameRun::Pass(0.2f);
    const auto isChick = [](const auto& enemy) { return enemy->enemy_key == "chicken"; };
    EXPECT_GT(broken, 0u);
    EXPECT_EQ(std::ranges::count_if(Enemies::Get_enemiesAll(), isChick), broken);
    EXPECT_EQ(Enemies::count(), 20);
    EXPECT_EQ(Director().active_enemies.size(), 20u);

    const auto all = Enemies::Get_enemiesAll();
    const auto chick = std::ranges::find_if(all, isChick);
    const float share = json_enemy::Get_spawn_enemy(json_enemy::Get_id("chickenegg")).hp_rate;
    EXPECT_FLOAT_EQ((*chick)->stats->hp, share * Put("chicken")->stats->hp);
}

TEST_F(EnemyTest, TheEndlessStageWorksThroughItsListTwoKindsAtATime) {
    BeginWithoutCards("infinite");
    const std::vector<int>& all = json_wave::default_enemies("infinite", 0);
    const auto kindsOf = [](int wave_id) {
        Director().wave_id = wave_id;
        Director().Generate_enemies_default("default");
        auto& generator = v::trSystemBattle().Get<Enemy_generator_default>();
        const std::set<int> kinds(generator.enemyIds_toSpawn.begin(), generator.enemyIds_toSpawn.end());
        generator.Stop();
        return kinds;
    };
    const size_t middle = (all.size() - 2) / 2;
    EXPECT_EQ(kindsOf(0), (std::set{all[0], all[1]}));
    EXPECT_EQ(kindsOf(50), (std::set{all[middle], all[middle + 1]}));
    EXPECT_EQ(kindsOf(100), (std::set{all[all.size() - 2], all.back()}));
    EXPECT_EQ(kindsOf(101), std::set<int>(all.begin(), all.end()));
}

TEST_F(EnemyTest, TombsRaiseEnemiesAndHoldUpTheClear) {
    BeginWithoutWaves();
    Kill(*Put("gravedigger"));
    Battle::SetUI_enemyCount();
    const auto& counter = v::trHud_ingame().Get<engine::Text>("top/leftTop/enemy_count/t_enemy_count");
    EXPECT_EQ(counter.GetText(), "") << "a tomb is nobody to fight";
    const engine::Vec2 tomb = Map::tomb_instance.at(0)->WorldPosition();
    for (int arrival = 0; arrival < 100; ++arrival) {
        v::trSystemBattle().Add<Enemy_generator_default>().Init({0}, 1, Director());
    }
    const auto isRisen = [&](const auto& enemy) { return enemy->Position() == tomb; };
    EXPECT_NEAR(static_cast<double>(std::ranges::count_if(Enemies::Get_enemiesAll(), isRisen)), 50, 15);

    for (const auto& enemy : Enemies::Get_enemiesAll()) enemy->Die();
    Director().isEnd_wave = true;
    EXPECT_FALSE(Within(9.5f, [] { return Battle::isFinish; }));
    EXPECT_TRUE(Within(1, [] { return Battle::isFinish; }));
    EXPECT_EQ(Director().lastFall, tomb) << "what the victory is celebrated at";
}

TEST_F(EnemyTest, HitsNearTheLifeTowerCallNobodyYetButCount) {
    BeginWithoutWaves();
    const auto baron = Put("cheesebaron");
    const engine::Vec2 edge = baron->pos_base();
    const auto hitAt = [&](float distance) {
        baron->GetNode().SetWorldPosition(edge + (meadow - edge).Normalized() * distance);
        baron->TakeDamage(0, "skill", false);
    };
    for (int hits = 0; hits < baron->stats->spawn_enemy.hits; ++hits) hitAt(75);
    EXPECT_EQ(Enemies::count(), 1);
    hitAt(85);
    EXPECT_GT(Enemies::count(), 1);
}

}  // namespace orvanthal
