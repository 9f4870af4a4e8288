#pragma once

#include "battle/BattleTest.h"
#include "battle/map/Map.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"

namespace orvanthal {

// The first map without waves, and with enemies where a test wants them. Its way leads from the upper left
// through a neck (x 0 to 80, y -10 to 10) to the life tower.
class EnemyTest : public BattleTest {
protected:
    static constexpr int wallId = 10;
    static constexpr engine::Vec2 meadow{30, 50};  // before the neck, out of the life tower's range

    static Enemies& Director() { return v::trSystem().Get<Enemies>(); }
    static void BeginWithoutWaves(int stage_id = 0) {
        BeginWithoutCards("tiny", stage_id);
        Director().isWave = true;
        Director().sec_period = 100000;
    }
    // It can be hurt at once.
    static engine::Ref<Enemy> Put(std::string_view key, engine::Vec2 place = meadow) {
        const engine::Ref<Enemy> enemy = Director().Spawn(json_enemy::Get_id(key), place);
        enemy->invincibleTime = 0;
        return enemy;
    }
    static void Kill(Enemy& enemy) { enemy.TakeDamage(1e9f, "skill", false); }
    static std::vector<engine::Ref<Unit>> SealTheNeck() {
        std::vector<engine::Ref<Unit>> walls;
        for (const float x : {10.0f, 30.0f, 50.0f, 70.0f}) walls.emplace_back(Build(wallId, {x, 0}));
        return walls;
    }
    static bool Within(float seconds, const std::function<bool()>& isSo) {
        for (; seconds > 0 && !isSo(); seconds -= GameRun::frame) engine::Loop::Step(GameRun::frame);
        return isSo();
    }
};

}  // namespace orvanthal
