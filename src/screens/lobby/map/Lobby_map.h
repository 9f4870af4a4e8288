#pragma once

#include <string>
#include <string_view>

#include "app/state/PerPlayer.h"
#include "data/battle/Stage.h"
#include "lobby/map/StageContentsStatus.h"
#include "platform/tasks/Task.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The stage map: the window in which the player chooses a stage, and the only door to a battle. Sweeps follow
// what is chosen here; a battle keeps the stage that it began with.
class Lobby_map {
public:
    // --- What is chosen (Lobby_map_selection.cpp). It lasts as long as the player.

    // "tiny" (the normal stages), "boss", or one of the special maps.
    static inline PerPlayer<std::string> selected_map_type = "tiny";
    // At first the first stage that isn't cleared. A challenge has a normal stage's id, the endless map 0.
    static int selected_stageId();
    static void Set_selected_stageId(int stageId) { Set_selected_stage({selected_map_type, stageId}); }
    static Stage selected_stage() { return {selected_map_type, selected_stageId()}; }
    // On the tab of its own type, whichever is open. Only normal and boss stages can be chosen.
    static void Set_selected_stage(const Stage& stage);
    static int last_stageId();                    // the highest cleared one of the chosen type; -1: none
    static int price_battle(const Stage& stage);  // death stones, paid when the stage is cleared
    static int price_battle() { return price_battle(Stage{selected_map_type}); }
    static int price_sweep() { return price_battle(); }
    static StageContentsStatus IsStageAvailable(std::string_view map_type, int stageId);
    static int CountCleared(std::string_view map_type);
    static void Set_stagePrevious();
    static void Set_stageNext();

    // --- The window (Lobby_map.cpp)

    static void Prepare();  // once, before it shows
    static void Show();
    static void Hide();
    static void SetUI();  // nothing happens while it is hidden
    static void SetUI_btns();
    static void Press_tap(const std::string& name);  // "tiny", "boss", "special"
    static void Press_info();
    static void Press_rank();
    static void Press_deck();

    static inline bool isShow = false;

    // --- The way into the battle (Lobby_map_battle.cpp)

    // Begins the chosen stage, or tells the player what stands in the way.
    static engine::Task<> Press_battle();
    static void Begin_battle();  // leaves the lobby for the chosen stage, and checks nothing
    // Battle::Begin, handed down by battle/ScreensToBattle.cpp.
    static inline void (*Start_battle)(const Stage& chosen) = nullptr;

    // --- Sweeps and counters (Lobby_map_sweep.cpp)

    static void SetUI_resource();
    static engine::Task<> Press_sweep();
    static void Press_chargeSweep();
    static void Charge_infiniteFailReward();

private:
    friend class Lobby_map_special;  // draws its pages into this window

    static bool IsSpecial() { return !Stage::isNumbered(selected_map_type); }
    static bool IsSelectedCleared();
    static bool HasSelectedRow();
    static bool IsSelectedOpen();
    static int PlayerLevel();
    static void Set_stage_id();

    static engine::Node& tr();
    static engine::Node& trThumb(std::string_view tab);
    static void SetUI_stageMap();
    static void SetUI_title();
    static void SetUI_taps();
    static void SetUI_stageBtns_general();
    static void SetUI_thumb();
    static void SetUI_thumb_boss();
    static void SetUI_thumb_preparing(std::string_view tab);
    static void SetUI_reward();
    // The box bears a question mark where chance decides which one it will be.
    static void SetUI_mission(const std::string& mission, const std::string& amount, bool isDone,
                              std::string_view box = "stages/box");
    static void SetUI_record();
    static void SetUI_desc();
    static void SetUI_desc(const std::string& desc, const std::string& warning);
    static void SetUI_deck();
    static void SetUI_page();

    static bool IsOnTop();  // no other window was opened since
    static engine::Task<> Process_battle();
    static std::string Get_refusal();

    static void SetUI_sweep();
    static void SetShow_btnSweep(std::string_view map_type, bool isActive);
    static engine::Task<> SetUI_counters();
    static engine::Task<> SetUI_deathstone();

    static inline PerPlayer<std::string> selected_tap_name;    // empty until the window first shows
    static inline PerPlayer<int> selected_stage_id_tiny = -1;  // -1: not chosen yet
    static inline PerPlayer<int> selected_stage_id_boss = -1;
    static inline bool isEntering = false;

public:
    // --- Nothing in the game calls these. ---
    static void Press_deck(int deckId);
    static engine::Task<> Process_sweep();  // one sweep without its window
};

}  // namespace orvanthal
