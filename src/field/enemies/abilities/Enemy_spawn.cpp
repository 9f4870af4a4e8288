#include "enemies/abilities/Enemy_spawn.h"

#include "app/tool/v.h"
#include "battle/fx/Effects.h"
#include "battle/map/Map.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "enemies/effects/Enemy_buff_tomb.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/random/Random.h"
#include "platform/scene/Templates.h"

namespace orvanthal {
namespace {

// -1 for an unknown key.
int summonedId(std::string_view key) {
    static constexpr int common[] = {0, 1, 2, 3, 4, 7, 8, 9, 10, 11, 12, 13, 14, 15, 17, 19};
    static constexpr int icy[] = {12, 34, 35};
    static constexpr int bosses[] = {100, 101, 102, 103, 104, 105, 106, 107, 108, 109, 110, 111, 112,
                                     113, 114, 115, 116, 117, 118, 119, 120, 121, 122, 123, 125};
    if (key == "random") return engine::Random::OneOf(common);
    if (key == "randomice") return engine::Random::OneOf(icy);
    if (key == "randomboss") return engine::Random::OneOf(bosses);
    return json_enemy::Get_id(key);
}

}  // namespace

PerBattle<std::map<int, int>> Enemy_spawn::damaged_count;

void Enemy_spawn::Spawn(Enemy& enemy, std::string_view timing) {
    constexpr float fairDistance = 80;  // nearer to the life tower, the player could do nothing about them
    const SpawnRule& rule = enemy.stats->spawn_enemy;
    if (rule.timing != timing) return;
    if (timing == "hit") {
        const int hits = ++damaged_count[enemy.unique_id];
        if (hits < rule.hits || enemy.distanceToBase() < fairDistance) return;
    }
    engine::Errors::Guard([&] { return "the summons of " + enemy.enemy_key; }, [&] { Set_free(enemy); });
}

void Enemy_spawn::Set_free(Enemy& enemy) {
    constexpr float spread = 2;
    constexpr float shellSeconds = 1.5f;
    constexpr float shellScale = 1.2f;
    // Copies: a summoner that has just died lies in the pool, from which one of its own kind may take it.
    const SpawnRule rule = enemy.stats->spawn_enemy;
    const engine::Vec2 position = enemy.Position();
    if (rule.enemy_key == "tomb") return Spawn_tomb(enemy);

    const int id = summonedId(rule.enemy_key);
    if (id < 0)
        return engine::Log::ErrorOnce(enemy.enemy_key + " summons the unknown enemy " + rule.enemy_key);
    damaged_count.erase(enemy.unique_id);
    if (enemy.enemy_key.find("egg") != std::string::npos) {
        Effects::Show("new/fx/fx_egg_shell", enemy.trCenter->WorldPosition(), shellSeconds, shellScale);
    }
    for (int i = 0; i < rule.count; ++i) {
        enemy.enemies->Summon(id, Enemies::Scattered(position, spread), rule.hp_rate);
    }
}

void Enemy_spawn::Spawn_tomb(const Enemy& enemy) {
    engine::Node& tomb = engine::Templates::Make("new/fx/fx_tomb", Enemies::tr());
    tomb.Rename("tomb_instance");
    tomb.SetScale(v::default_size);
    tomb.SetWorldPosition(enemy.Position());
    tomb.Add<Enemy_buff_tomb>();
    Map::tomb_instance.emplace_back(tomb);
}

}  // namespace orvanthal
