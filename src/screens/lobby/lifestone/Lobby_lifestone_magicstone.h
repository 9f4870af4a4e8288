#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/state/PerPlayer.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "platform/tasks/Task.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The life stone's tab with the six slots of the elements, and below them all magic stones of the player.
class Lobby_lifestone_magicstone {
public:
    static constexpr auto& slot_attributeTypes = Dialog_magicstones::slot_attributeTypes;  // by slot
    static int Get_slotId_ofAttributeType(std::string_view attribute);                     // -1: it has none
    static std::string GetAttributeKey(int index);

    static void Prepare();
    static void SetUI();
    static void SetUI_items();
    static void SetUI_count();
    static engine::Task<> SetUI_slots();

    static bool isFiltering();
    static void Set_isFiltering(bool isOn);

    static void Press_slot(int slot_id);
    static void Press_magicstone(int unique_id);
    static void Press_sorting();
    static void Press_btnFilter();
    static void Press_unequipAll();
    static void Process_unequipAll();

    // Selected stones are spared by a merge. No control selects one yet.
    static void Press_deselectAll();
    static PerPlayer<std::vector<int>> selected_unique_ids;

    // --- Merging (Lobby_lifestone_magicstone_merge.cpp) ---
    static void Press_mergeAll();
    static engine::Task<> Process_mergeAll();
    static constexpr int merge_source_count = 5;

private:
    static engine::Node& tr();
    static void SetUI_item(engine::Node& cell, int unique_id);
    static void SetUI_empty();
    static void SetUI_desc();
    static void SetUI_btns();
    static std::string MergeRule(const std::string& stoneWord);

    static inline bool isMerging = false;

public:
    // --- Nothing in the game calls these. ---
    static bool isShow();
    static void Set_select(int unique_id);
};

}  // namespace orvanthal
