#pragma once

#include "lobby/basecamp/BasecampTab.h"

namespace orvanthal {

// The parts tab of the base camp: the only one on which the player changes between decks. The deck on screen
// is the one that goes into battle.
class Lobby_basecamp_part {
public:
    static void Prepare();
    static bool isShow() { return tab.isShow(); }

    static void SetUI();  // all of the tab, and only while it shows
    static void SetUI_deck() { tab.SetUI_deck(); }
    static void SetUI_items();
    static void SetUI_count() { tab.SetUI_count(); }

private:
    static void Press_deck(int deckId);

    static constexpr int deck_count = 3;
    static const BasecampTab tab;

public:
    // --- Nothing in the game calls these. ---
    static bool isFiltering() { return tab.isFiltering(); }
};

}  // namespace orvanthal
