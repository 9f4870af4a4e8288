#include "enemies/effects/Enemy_buff_cloaking.h"

#include "enemies/Enemy.h"
#include "enemies/Enemy_progress_hp.h"

namespace orvanthal {

void Enemy_buff_cloaking::Init(float seconds) {
    Begin(seconds);
    if (Enemy* enemy = Owner()) enemy->hpProgress->Show_cloaking(true);
}

void Enemy_buff_cloaking::onDestroy() {
    Enemy* enemy = Owner();
    if (!enemy) return;
    enemy->hpProgress->Show_cloaking(false);
    enemy->Set_cloaking(false);
}

}  // namespace orvanthal
