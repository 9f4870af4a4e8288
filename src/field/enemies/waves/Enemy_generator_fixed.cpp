/*
 * Sends the same enemy id at each arrival, with a sound for ids from 100 up.
 */
#include "enemies/waves/Enemy_generator_fixed.h"

#include "app/sound/Sound.h"

namespace orvanthal {

void Enemy_generator_fixed::Init(int enemy_id, int count, Enemies& director) {
    // Must be set before Begin, which already spawns the first one.
    targetItemId = enemy_id;
    Sound::Playsfx("alert_special_enemy");
    Begin(count, director);
}

void Enemy_generator_fixed::Spawn() {
    constexpr int firstBossId = 100;
    if (targetItemId >= firstBossId) Sound::Playsfx("boss_spawn");
    Send(targetItemId);
}

}  // namespace orvanthal
