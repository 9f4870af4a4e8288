/*
 * Keeps the chosen stage and map type as static state that the whole program shares, and derives
 * the price of a battle from the type.
 */
#pragma once

#include <string>

#include "player/store/userData.h"

namespace orvanthal {

// Chooses the stage.
class Lobby_map {
public:
    static void Show() {}
    static void Hide() {}
    static void Begin_battle();  // leaves the lobby for the chosen stage
    // Looks at "tiny" whatever map type is selected.
    static int last_stageId() { return userData::Get_cleared_stage_id("tiny"); }  // cleared; -1: none
    static void SetUI_btns() {}

    static int selected_stageId() { return selected_stage_id; }
    static void Set_selected_stageId(int stageId) { selected_stage_id = stageId; }
    // Depends on the map type alone, not on the stage; types other than these two cost 0.
    static int price_battle() {
        return selected_map_type == "tiny" ? 10 : selected_map_type == "boss" ? 20 : 0;
    }

    static inline std::string selected_map_type = "tiny";
    static inline int selected_stage_id = 0;
    static inline bool isShow = false;
};

}  // namespace orvanthal
