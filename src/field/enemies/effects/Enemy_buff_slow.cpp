#include "enemies/effects/Enemy_buff_slow.h"

#include <algorithm>

#include "enemies/Enemy.h"
#include "enemies/Enemy_progress_hp.h"

namespace orvanthal {

void Enemy_buff_slow::Put_on(Enemy& enemy, float amount, float seconds) {
    for (Enemy_buff_slow* slow : enemy.GetNode().FindAll<Enemy_buff_slow>()) {
        if (slow->duration < untilStopped) return slow->Init(amount, seconds);
    }
    enemy.GetNode().Add<Enemy_buff_slow>().Init(amount, seconds);
}

void Enemy_buff_slow::Init(float amount, float seconds) {
    buff_amount = amount;
    // One that has worn off keeps nothing: it may have been a swamp's, which has no end.
    Begin(isTimer ? std::max(duration, seconds) : seconds);
    Tell_owner();
}

void Enemy_buff_slow::Stop() {
    buff_amount = 0;
    Wear_off();
    Tell_owner();
}

void Enemy_buff_slow::Tell_owner() const {
    Enemy* enemy = Owner();
    if (!enemy || !enemy->agent) return;  // those without one float on at their own pace
    const bool isSlowed =
        std::ranges::any_of(GetNode().FindAll<Enemy_buff_slow>(), &Enemy_buff_slow::isTimer);
    enemy->hpProgress->Show_buffSlow(isSlowed);
    enemy->look.Show_slow(isSlowed);
    enemy->Set_speed();
}

}  // namespace orvanthal
