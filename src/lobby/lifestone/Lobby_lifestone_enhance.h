#pragma once

#include "player/store/userData.h"

namespace orvanthal {

// The research of the life stone.
class Lobby_lifestone_enhance {
public:
    // By how many per cent all enemies have fewer hit points.
    static float reduce_enemy_hp() {
        return static_cast<float>(userData::Get_enhance_level("hpdown_enhance"));
    }
};

}  // namespace orvanthal
