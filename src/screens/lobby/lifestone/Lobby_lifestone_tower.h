#pragma once

namespace engine {
class Node;
}

namespace orvanthal {

// The life stone's tab with the player's life towers. The one that goes into battle stands large above them;
// another one is chosen in its detail window.
class Lobby_lifestone_tower {
public:
    static void SetUI();
    static void Press_lifetower(int uniqueId);
    static void ClearItems();

    static engine::Node& tr();

private:
    static engine::Node& trContent();
    static void SetUI_items();
    static void Make_item(int uniqueId);
    static void SetUI_tower(int towerId);
    static void SetUI_desc(int towerId);

public:
    // --- Nothing in the game calls these. ---
    static bool isShow();
};

}  // namespace orvanthal
