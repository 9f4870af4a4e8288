/*
 * Picks a random id for each arrival and passes it to Send, which asks Start_position once for
 * each enemy.
 */
#include "enemies/waves/Enemy_generator_default.h"

#include "battle/map/Map.h"
#include "platform/random/Random.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {

void Enemy_generator_default::Init(std::vector<int> ids, int count, Enemies& director) {
    enemyIds_toSpawn = std::move(ids);
    // Begin spawns at once and would pick from the empty list.
    if (enemyIds_toSpawn.empty()) return Stop();
    Begin(count, director);
}

void Enemy_generator_default::Spawn() {
    Send(engine::Random::OneOf(enemyIds_toSpawn));
    Tutorial::Show(topic::enemiesCome);
}

engine::Vec2 Enemy_generator_default::Start_position(engine::Vec2 spawnPoint) const {
    // Rolled anew for each member, so a group can be split between tombs and spawn point.
    if (Map::tomb_instance.empty() || engine::Random::Share() <= 0.5f) return getRandomPos(spawnPoint);
    return engine::Random::OneOf(Map::tomb_instance)->WorldPosition();
}

}  // namespace orvanthal
