#pragma once

#include "battle/units/TowerBar.h"
#include "towers/lifetower/Lifetower.h"

namespace orvanthal {

// Shows how soon the life tower shoots again. Its weapon fills it.
class Lifetower_progress_coolAtk final : public TowerBar {
public:
    void Init(Lifetower& lifetower) {
        Make("new/fx/progress_coolAtk", "", lifetower.GetNode().Get("pos_coolAtk"), 0);
    }
};

}  // namespace orvanthal
