#include "enemies/Enemy_progress_coolAtk.h"

#include "battle/pools/poolManager.h"

namespace orvanthal {

const EnemyBar::Kind Enemy_progress_coolAtk::kind{"progress_coolAtk", poolManager::Get_progressCoolAtk, "bar",
                                                  "pos_coolAtk"};

void Enemy_progress_coolAtk::Init(Enemy& owner) {
    Begin(owner);
    SetUI_bar(0);
}

void Enemy_progress_coolAtk::SetUI_bar(float newFill) {
    fill = newFill;
    hasNews = fill < 1;
}

}  // namespace orvanthal
