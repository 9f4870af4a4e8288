#pragma once

#include "battle/units/TowerBar.h"
#include "battle/units/Unit.h"

namespace orvanthal {

// Shows how soon a placed tower acts again. Its behaviour fills it.
class Unit_progress_coolAtk final : public TowerBar {
public:
    void Init(Unit& unit) {
        Make("new/fx/progress_coolAtk", "", unit.GetNode().Get("pos_progress/pos_coolAtk"), 0);
    }
};

}  // namespace orvanthal
