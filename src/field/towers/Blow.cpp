/*
 * Lands single hits and works out how a blast weakens.
 */
#include "towers/Blow.h"

#include <algorithm>

#include "enemies/Enemy.h"
#include "platform/random/Random.h"

namespace orvanthal {

void Blow::Deal(Enemy& enemy) const {
    const bool isCritical = engine::Random::Share() < critical_rate;
    enemy.TakeDamage(isCritical ? 2 * damage : damage, source, isCritical);
}

float Blow::FallOff(float distance, float radius, float atRim) {
    if (radius <= 0) return 1;
    // With atRim 0.3, half the radius gives 1 - 0.7 * 0.5 = 0.65.
    return 1 - (1 - atRim) * std::min(1.f, distance / radius);
}

}  // namespace orvanthal
