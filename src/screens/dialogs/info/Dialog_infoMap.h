#pragma once

#include <vector>

#include "app/windows/Window.h"
#include "data/battle/Stage.h"

namespace orvanthal {

// Who comes in a stage, and what it gives. Opens from the stage map and in the battle.
class Dialog_infoMap {
public:
    static void Show(const Stage& stage);  // a normal or boss stage must have its row
    static void Hide() { window.Close(); }
    // Each kind once. Nobody in the endless mode and in challenges, which don't tell.
    static std::vector<int> EnemiesOf(const Stage& stage);

private:
    static void SetUI_enemies(const Stage& stage);
    static void SetUI_rewards(const Stage& stage);

    static inline Window window{"dialog_infoMap", "dialog_info_rewards", Window::InBattle::Slows};
};

}  // namespace orvanthal
