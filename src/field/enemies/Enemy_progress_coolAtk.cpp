#include "enemies/Enemy_progress_coolAtk.h"

#include "battle/pools/poolManager.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/ui/Image.h"

namespace orvanthal {

void Enemy_progress_coolAtk::Init(Enemy& owner) {
    enemy = owner;
    if (owner.enemies->showsBars) Take(poolManager::Get_progressCoolAtk(), "bar", "pos_coolAtk");
    SetUI_bar(0);
    Follow();
}

void Enemy_progress_coolAtk::SetUI_bar(float fill) {
    hasNews = fill < 1;
    if (imgBar) imgBar->SetFill(fill);
}

}  // namespace orvanthal
