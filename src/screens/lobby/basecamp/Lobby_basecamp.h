#pragma once

#include <string>
#include <string_view>

#include "app/state/PerPlayer.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The screen of the decks, with a tab each for towers ("unit"), parts ("part") and artifacts ("artifact").
class Lobby_basecamp {
public:
    static void Prepare();  // once, before anything shows or hides it
    static void Show();     // on the tab that was chosen last
    static void Hide();
    static void Show_tap(const std::string& name);

    static engine::Node& tr();
    static engine::Node& trTap(std::string_view name);

    // Every seven spare parts of a grade become one of the next (Lobby_basecamp_merge.cpp).
    static engine::Task<> Process_mergePartAll();

    static inline PerPlayer<std::string> selected_tap_name = "unit";
    static constexpr int fusion_source_count = 7;

private:
    static engine::Node& trTapBtn(std::string_view name);
    static void SetUI_btns();
    static void Press_sorting();
    static void Press_dismantleAll();
    static void Press_mergeAll();

    static inline bool isInitialized = false;
    static inline bool isMerging = false;

public:
    // --- Nothing in the game calls these. ---
    static bool isShow() { return tr().IsActive(); }
};

}  // namespace orvanthal
