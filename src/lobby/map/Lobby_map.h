#pragma once

#include "player/store/userData.h"

namespace orvanthal {

// Chooses the stage.
class Lobby_map {
public:
    static void Hide() {}
    static int last_stageId() { return userData::Get_cleared_stage_id("tiny"); }  // cleared; -1: none
    static void SetUI_btns() {}

    static inline bool isShow = false;
};

}  // namespace orvanthal
