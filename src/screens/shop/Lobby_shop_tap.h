#pragma once

#include <string>

#include "app/state/PerPlayer.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The tabs of the shop: which cells show on each, and which towers are on offer today.
class Lobby_shop_tap {
public:
    static void Show_tap(std::string tab);
    static void SetUI();  // the tab that shows, while the shop does

    // For each grade from rare (1) to legend (4) a tower that the player doesn't have in it.
    static void Set_random_unit_goods();
    static int Set_random_unit_good(int grade);
    static std::string preferenceOf(int grade);  // where the device keeps it
    static int& selected_unit(int grade);
    static int Get_unitGrade(int shopId);  // of the tower that this cell sells; 0 for other cells

    static inline PerPlayer<std::string> focusedTap = "box";
    // By their row in the tower table; -1 for none.
    static inline int selected_unit_rare = -1;
    static inline int selected_unit_unique = -1;
    static inline int selected_unit_epic = -1;
    static inline int selected_unit_legend = -1;

private:
    static void Load_random_unit_goods();  // but what the player has got meanwhile
    static void Clear_random_unit_good(int grade);
    static void SetUI_labels();
    static engine::Task<> SetUI_items();
    static void SetUI_dailyItemTap();
    static void SetUI_leftTimer();

public:
    // --- Nothing in the game calls these. ---
    static void Init() { SetUI(); }
    static void Reset() { focusedTap = "diamond"; }
};

}  // namespace orvanthal
