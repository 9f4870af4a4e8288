#pragma once

#include "enemies/EnemyBar.h"

namespace orvanthal {

// The bar under an enemy that fills until it can attack again, and then goes.
class Enemy_progress_coolAtk final : public EnemyBar {
public:
    Enemy_progress_coolAtk() : EnemyBar("progress_coolAtk") {}

    void Init(Enemy& owner);
    void SetUI_bar(float fill);
};

}  // namespace orvanthal
