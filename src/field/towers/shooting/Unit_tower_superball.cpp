/*
 * Each attack takes one ball from the pool, places it at the muzzle and sends it off within the
 * scatter.
 */
#include "towers/shooting/Unit_tower_superball.h"

#include "app/sound/Sound.h"
#include "battle/pools/poolManager.h"
#include "platform/random/Random.h"
#include "towers/shooting/Unit_tower_superball_bullet.h"

namespace orvanthal {

bool Unit_tower_superball::Attack() {
    constexpr float scatter = 10;  // degrees to either side
    Play_shoot();
    Sound::Playsfx("shoot_shuriken");
    engine::Node& ball = poolManager::Get_bullet(Unit_tower_superball_bullet::pool);
    ball.SetWorldPosition(trShoot->WorldPosition());
    ball.SetWorldRotation(trShoot->WorldRotation() + engine::Random::Between(-scatter, scatter));
    // Read the way while the node is still turned: after the reset below, Up() would be the same
    // for every ball.
    const engine::Vec2 direction = ball.Up();
    ball.SetWorldRotation(0);  // its shadow stays below it
    ball.GetOrAdd<Unit_tower_superball_bullet>().Init(*unit, direction);
    return true;
}

}  // namespace orvanthal
