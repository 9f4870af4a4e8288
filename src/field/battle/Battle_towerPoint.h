#pragma once

#include <array>

#include "battle/Battle.h"

namespace orvanthal {

// Tower points pay for everything in a battle. Kills give experience, and the more points the player holds,
// the more experience the next one takes. Also draws them: a row of pips and a bar.
class Battle_towerPoint {
public:
    static void Init();
    static void Increase_towerPointExp(float exp);  // lost while the points are at their cap
    static void Increase_towerPoint(int amount);    // up to the cap; the caller refreshes the hand
    static bool Decrease_towerPoint(int amount);    // false, and nothing is paid, when there are too few
    static bool Pay(int price);                     // the same, with a toast then

    static void SetUI();
    static void SetUI_tp_add(int index);     // lights the pips up to this one
    static void SetUI_tp_remove(int index);  // puts them out from this one on
    static void SetUI_expBar();

    static inline float exp_reward = 0;  // for a kill, before the enemy's own weight

private:
    static void Set_pip(int index, bool isLit, const char* state);

    static inline std::array<bool, Battle::tower_point_max> tps{};  // which pips are lit
};

}  // namespace orvanthal
