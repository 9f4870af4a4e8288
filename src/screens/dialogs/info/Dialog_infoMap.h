#pragma once

#include <string>

#include "app/windows/Window.h"

namespace orvanthal {

// Who comes in a stage, and what it gives. Opens from the stage map and in the battle.
class Dialog_infoMap {
public:
    static void Show(const std::string& map_type, int stage_id);  // a normal or boss stage must have its row
    static void Hide() { window.Close(); }

private:
    static void SetUI_enemies(const std::string& map_type, int stage_id);
    static void SetUI_rewards(const std::string& map_type, int stage_id);

    static inline Window window{"dialog_infoMap", "dialog_info_rewards", Window::InBattle::Slows};
};

}  // namespace orvanthal
