#include "enemies/effects/Enemy_buff_fast.h"

#include "enemies/Enemy.h"

namespace orvanthal {

void Enemy_buff_fast::Init(float amount, float seconds) {
    buff_amount = amount;
    Begin(seconds);
    if (Enemy* enemy = Owner()) enemy->Set_speed();
}

void Enemy_buff_fast::Finish() {
    buff_amount = 0;
    Wear_off();
    if (Enemy* enemy = Owner()) enemy->Set_speed();
}

}  // namespace orvanthal
