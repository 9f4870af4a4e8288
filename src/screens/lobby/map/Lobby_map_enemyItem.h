#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// On an enemy's icon in the stage information: a press tells about that enemy.
class Lobby_map_enemyItem final : public engine::Component {
public:
    void Init(int enemy_id);
};

}  // namespace orvanthal
