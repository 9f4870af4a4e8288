#pragma once

#include <string>

#include "app/state/PerPlayer.h"
#include "platform/tasks/Task.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The lobby's screen of the life stone, with its tabs: life towers, research and magic stones. It opens on
// the tab that was shown last.
class Lobby_lifestone {
public:
    static void Prepare();
    static void Show();
    static void Hide();

    static void Press_tap_tower() { Press_tap("tower"); }
    static void Press_tap_enhance() { Press_tap("enhance"); }
    static void Press_tap_magicstone() { Press_tap("magicstone"); }

    static void SetUI();
    static void SetUI_tapBtns();
    static void SetUI_content();
    static engine::Task<> SetUI_resources();

    static engine::Node& tr();
    static engine::Node& trLayout_tower();
    static engine::Node& trLayout_enhance();
    static engine::Node& trLayout_magicstone();

    static inline PerPlayer<std::string> selected_tap_name = "tower";

private:
    static void Press_tap(const std::string& name);

public:
    // --- Nothing in the game calls these. ---
    static bool isShow();
};

}  // namespace orvanthal
