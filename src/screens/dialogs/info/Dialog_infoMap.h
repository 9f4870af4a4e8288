#pragma once

#include <string>
#include <vector>

#include "app/windows/Window.h"

namespace orvanthal {

// Who comes in a stage, and what it gives. Opens from the stage map and in the battle.
class Dialog_infoMap {
public:
    static void Show(const std::string& map_type, int stage_id);  // a normal or boss stage must have its row
    static void Hide() { window.Close(); }
    // Each kind once. Nobody in the endless mode and in challenges, which don't tell.
    static std::vector<int> EnemiesOf(const std::string& map_type, int stage_id);

private:
    static void SetUI_enemies(const std::string& map_type, int stage_id);
    static void SetUI_rewards(const std::string& map_type, int stage_id);

    static inline Window window{"dialog_infoMap", "dialog_info_rewards", Window::InBattle::Slows};
};

}  // namespace orvanthal
