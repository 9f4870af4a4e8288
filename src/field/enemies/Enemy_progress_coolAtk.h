#pragma once

#include "enemies/EnemyBar.h"

namespace orvanthal {

// The bar under an enemy that fills until it can attack again, and then goes.
class Enemy_progress_coolAtk final : public EnemyBar {
public:
    Enemy_progress_coolAtk() : EnemyBar(kind) {}

    void Init(Enemy& owner);
    void SetUI_bar(float newFill);

private:
    static const Kind kind;
};

}  // namespace orvanthal
