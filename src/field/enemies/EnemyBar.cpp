#include "enemies/EnemyBar.h"

#include "battle/pools/poolManager.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/ui/Image.h"

namespace orvanthal {

void EnemyBar::Take(engine::Node& bar, std::string_view fillPath, std::string_view anchorName) {
    obj = bar;
    imgBar = bar.Get<engine::Image>(fillPath);
    anchor = GetNode().Get(anchorName).WorldPosition() - GetNode().WorldPosition();
}

void EnemyBar::Follow() {
    if (!obj) return;
    obj->SetActive(hasNews && enemy->enemies->showsBars && enemy->StandsOut());
    if (obj->IsActive()) obj->SetWorldPosition(enemy->Position() + enemy->look.Shift() + anchor);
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
