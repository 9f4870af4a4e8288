#include "enemies/effects/Enemy_buff_stun.h"

#include "enemies/Enemy.h"

namespace orvanthal {

void Enemy_buff_stun::Put_on(Enemy& enemy, float seconds, std::string_view stunType) {
    if (enemy.isDead) return;
    if (auto* stun = enemy.GetNode().Find<Enemy_buff_stun>()) {
        stun->Set_duration(seconds, stunType);
    } else {
        enemy.GetNode().Add<Enemy_buff_stun>().Init(seconds, stunType);
    }
}

void Enemy_buff_stun::Init(float seconds, std::string_view stunType) {
    Begin(seconds);
    Set_duration(seconds, stunType);
}

// One that has worn off holds the enemy only until it goes.
void Enemy_buff_stun::Set_duration(float seconds, std::string_view stunType) {
    duration = seconds;
    type = stunType;
    if (Enemy* enemy = Owner()) enemy->Set_stun(true, type);
}

void Enemy_buff_stun::Expire() {
    Wear_off();
    Release();
}

void Enemy_buff_stun::Release() const {
    Enemy* enemy = Owner();
    if (enemy && enemy->isStunned) enemy->Set_stun(false, type);
}

}  // namespace orvanthal
