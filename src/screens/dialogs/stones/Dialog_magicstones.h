#pragma once

#include <string>
#include <string_view>

#include "app/config/config_limit.h"
#include "platform/tasks/Task.h"
#include "player/keys_class.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The window of one element's slot in the life stone: its five stones, and its level, which is raised for
// element stones and magic scrolls. Also the rule by which a stone is set.
class Dialog_magicstones {
public:
    static constexpr auto& slot_attributeTypes = keys_class::attributeTypes;
    static constexpr int stonesPerSlot = 5;
    static constexpr int maxLevel = config_limit::MAGICSTONE_SLOT_LEVEL_ID_MAX + 1;
    static std::string SlotKey(int tower_slot_id, int stone_slot_id);

    static void Prepare();
    // isChange: the player came to make room for a stone, and is told how.
    static void Show(int tower_slot_id, bool isChange);
    static engine::Task<> Hide();
    static void Press_stoneSlot(int stone_slot_id);
    static void Set_unequip(const std::string& slot_key);

    // --- Setting a stone (Dialog_magicstones_equip.cpp) ---

    // Into the first free place of its element's slot, or in place of a lesser stone of its kind. When it
    // can't go in, the player is told why.
    static bool Set_equip(int unique_id);
    struct SameStone {
        bool found = false;
        int stone_slot = -1;
        int grade = -1;
    };
    static SameStone Check_existSameStone(int tower_slot_id, int stone_id_current);
    static void Process_equip(int unique_id, int slot_id, const std::string& slot_key);

    // --- The next level (Dialog_magicstones_levelup.cpp) ---

    static engine::Task<bool> CanLevelUp(int tower_slot_id);  // for the prices that the button shows
    static engine::Task<> Press_levelup();
    static engine::Task<> Process_levelup(int level_id, std::string attribute_type, int price_element,
                                          int price_magicscroll);

    static inline int selected_tower_slot_id = 0;
    static inline bool is_change = false;

private:
    static engine::Node& tr();
    static std::string attribute();  // of the slot that shows
    static void SetUI();
    static void SetUI_title();
    static void SetUI_equip();
    static engine::Task<> SetUI_btns();
    static void SetUI_desc();
    static engine::Task<> SetUI_resource();
    static void Celebrate(int level);

    static inline int opening = 0;  // changes with each Show and Hide: what was begun before is dropped
    static inline bool isChanged_playerStats = false;
    static inline bool isLevelingUp = false;
};

}  // namespace orvanthal
