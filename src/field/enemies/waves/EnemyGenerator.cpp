/*
 * Paces the arrivals of a wave. Begin sets the count, the director and the interval and makes the
 * first arrival; update makes the others through the subclass's Spawn, which calls Send. Send
 * alone lowers targetCount, and at zero the component removes itself.
 */
#include "enemies/waves/EnemyGenerator.h"

#include <algorithm>

#include "app/state/states.h"
#include "battle/map/Map.h"
#include "data/battle/json_enemy.h"
#include "enemies/Enemies.h"
#include "platform/random/Random.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void EnemyGenerator::Begin(int count, Enemies& director) {
    constexpr float shareOfWave = 0.9f;
    targetCount = count;
    enemies = director;
    // With a sec_period of 20 and 10 arrivals, one comes every 1.8. The max keeps a count of 0
    // from dividing by zero.
    interval = static_cast<float>(director.sec_period) * shareOfWave / static_cast<float>(std::max(count, 1));
    Spawn();
    if (targetCount <= 0) Stop();
}

void EnemyGenerator::update() {
    if (targetCount <= 0) return Stop();
    if (!states::isIngamePlay || !enemies->isAbleSpawn) return;
    elapsed += engine::Clock::Delta();
    if (elapsed < interval) return;
    elapsed -= interval;  // what is over counts for the next, or slow phones would get longer waves
    Spawn();
}

void EnemyGenerator::Send(int enemy_id) {
    if (targetCount <= 0 || Map::spawnPoints.empty()) return;
    --targetCount;
    const int pathId = engine::Random::Whole(0, static_cast<int>(Map::spawnPoints.size()));
    const engine::Ref<engine::Node> point = Map::spawnPoints[static_cast<size_t>(pathId)];
    if (!point) return;
    const int members = json_enemy::Has_group(enemy_id) ? json_enemy::Get_groupCount(enemy_id) : 1;
    // Members of a group share the path but each gets a start position of its own.
    for (int i = 0; i < members; ++i)
        enemies->Spawn(enemy_id, Start_position(point->WorldPosition()), pathId);
}

engine::Vec2 EnemyGenerator::getRandomPos(engine::Vec2 spawnPoint) {
    return Enemies::Scattered(spawnPoint, Enemies::radius_spawnPoint);
}

}  // namespace orvanthal
