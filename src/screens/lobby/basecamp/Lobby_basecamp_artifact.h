#pragma once

#include "lobby/basecamp/BasecampTab.h"

namespace orvanthal {

// The artifacts tab of the base camp.
class Lobby_basecamp_artifact {
public:
    static void Prepare() { tab.Prepare(); }
    static bool isShow() { return tab.isShow(); }

    static void SetUI();  // all of the tab, and only while it shows
    static void SetUI_deck() { tab.SetUI_deck(); }
    static void SetUI_items() { tab.SetUI_items(); }
    static void SetUI_count() { tab.SetUI_count(); }

    static void DismantleAll() { tab.DismantleAll(text::artifact); }

private:
    static const BasecampTab tab;

public:
    // --- Nothing in the game calls these. ---
    static bool isFiltering() { return tab.isFiltering(); }
};

}  // namespace orvanthal
