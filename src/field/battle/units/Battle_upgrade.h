#pragma once

#include <string>

#include "platform/scene/Ref.h"

namespace orvanthal {

class Unit;

// The panel that takes the hand's place while a placed tower is selected: it spends the hand's upgrade cards
// on that tower, or removes it. A strip beside it shows what the tower has got so far.
class Battle_upgrade {
public:
    static void Show(Unit& unit);
    static void Hide();
    static void RefreshUI();  // when it is open

    static void Press_upgrade(int slot);
    static void Press_cancel();
    static void Press_info();
    static void Press_remove();
    static void Process_removeUnit();

    static void Hide_info();  // the lines that describe the upgrades, whenever the panel opens

    // Also closes the panel when its tower is gone.
    static bool isNull_selectedUnit();

    static engine::Ref<Unit> selected_unit;
    static inline std::string selected_tower_type;  // "unit", or empty while closed
    static inline bool isShow = false;

private:
    static void Bind_buttons();
    static void SetUI();
    static void SetUI_button(int slot);
    static void SetUI_usage(int towerId, int usage, int slot);
    static void Offer_tutorial();

public:
    // --- Nothing in the game calls these. ---
    static void Show_info();  // the lines that describe the upgrades
    static void Set_info(int slot);
};

}  // namespace orvanthal
