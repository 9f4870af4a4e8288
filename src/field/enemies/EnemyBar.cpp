#include "enemies/EnemyBar.h"

#include "battle/pools/poolManager.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/ui/Image.h"

namespace orvanthal {

void EnemyBar::Take(engine::Node& bar, std::string_view fillPath, std::string_view anchorName) {
    obj = bar;
    isShown = true;
    imgBar = bar.Get<engine::Image>(fillPath);
    anchor = GetNode().Get(anchorName).WorldPosition() - GetNode().WorldPosition();
}

// In a crowd nearly all bars are hidden, and stay so without being touched.
void EnemyBar::Follow() {
    const bool wasShown = isShown;
    isShown = hasNews && enemy->enemies->showsBars && enemy->StandsOut();
    if (!obj || (!wasShown && !isShown)) return;
    obj->SetActive(isShown);
    if (isShown) obj->SetWorldPosition(enemy->Position() + enemy->look.Shift() + anchor);
}

void EnemyBar::Keep() {
    if (obj) poolManager::Keep(pool, *obj);
    obj = nullptr;
    imgBar = nullptr;
}

void EnemyBar::onDestroy() {
    if (obj) obj->Destroy();
}

}  // namespace orvanthal
