#include "towers/support/Unit_tower_bughouse.h"

#include "battle/fx/Effects.h"
#include "battle/map/Map.h"
#include "data/battle/json_enemy.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"

namespace orvanthal {

// It rests when the waves are over, or its worms could put off the victory for good.
bool Unit_tower_bughouse::Attack() {
    if (unit->enemies->HaveAllCome()) return false;
    Spawn_bug();
    return true;
}

void Unit_tower_bughouse::Spawn_bug() {
    constexpr float scatter = 10;
    constexpr float hp_rate = 0.001f;
    Play_shoot();
    const int worm = json_enemy::Get_id("worm");
    for (int index = 0; index < stats().enemy_count(); ++index) {
        const engine::Vec2 place = Enemies::Scattered(Map::spawnPoint_random(), scatter);
        Effects::Show("new/fx/fx_egg_shell", place, 1);
        unit->enemies->Summon(worm, place, hp_rate);
    }
}

}  // namespace orvanthal
