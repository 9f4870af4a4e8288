#include "enemies/EnemyBar.h"

#include "battle/pools/poolManager.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/ui/Image.h"

namespace orvanthal {

void EnemyBar::Begin(Enemy& owner) {
    enemy = owner;
    isWanted = owner.enemies->showsBars;
}

void EnemyBar::Follow() {
    if (!isWanted) return;
    if (!hasNews || !enemy->enemies->showsBars || !enemy->StandsOut()) return Keep();
    if (!obj) Borrow();
    imgBar->SetFill(fill);
    obj->SetWorldPosition(enemy->Position() + enemy->look.Shift() + anchor);
}

void EnemyBar::Borrow() {
    obj = kind.borrow();
    obj->SetAsFirst();  // under the numbers that fly up
    imgBar = obj->Get<engine::Image>(kind.fill);
    anchor = GetNode().Get(kind.anchor).WorldPosition() - GetNode().WorldPosition();
    Show_marks();
}

void EnemyBar::Keep() {
    if (!obj) return;
    poolManager::Keep(kind.pool, *obj);
    obj = nullptr;
    imgBar = nullptr;
}

void EnemyBar::onDestroy() {
    if (obj) obj->Destroy();
}

}  // namespace orvanthal
