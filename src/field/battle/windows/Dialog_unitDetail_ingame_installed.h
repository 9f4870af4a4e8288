#pragma once

#include "platform/scene/Ref.h"

namespace orvanthal {

class Unit;

// The details of a tower on the map, with what upgrades and its neighbours have made of its stats.
class Dialog_unitDetail_ingame_installed {
public:
    static void Show(Unit& tower);

    static engine::Ref<Unit> selectedTower;  // it may fall while it is shown

private:
    static void SetUI();

public:
    // --- Nothing in the game calls these. ---
    static void Hide();
};

}  // namespace orvanthal
