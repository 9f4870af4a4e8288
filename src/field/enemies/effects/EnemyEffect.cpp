#include "enemies/effects/EnemyEffect.h"

#include "enemies/Enemy.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void EnemyEffect::Begin(float seconds) {
    duration = seconds;
    timer = 0;
    isTimer = true;
    lingerSeconds.reset();
}

void EnemyEffect::Wear_off() {
    isTimer = false;
    if (!lingerSeconds) lingerSeconds = 0.1f;
}

void EnemyEffect::update() {
    if (isTimer) {
        timer += engine::Clock::Delta();
        if (timer > duration) Expire();
    } else if (lingerSeconds) {
        *lingerSeconds -= engine::Clock::Delta();
        if (*lingerSeconds <= 0) Destroy();
    }
}

Enemy* EnemyEffect::Owner() const {
    Enemy* enemy = GetNode().IsDestroyed() ? nullptr : GetNode().Find<Enemy>();
    return enemy && !enemy->isDead ? enemy : nullptr;
}

}  // namespace orvanthal
