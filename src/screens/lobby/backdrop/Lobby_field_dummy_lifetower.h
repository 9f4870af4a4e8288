#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

class Lobby_field_dummy_enemy;

// The life tower of the lobby's backdrop. It stands on top of the keep that is painted into the land.
class Lobby_field_dummy_lifetower final : public engine::Component {
public:
    void Init(int lifetower_id);
    void Shoot(Lobby_field_dummy_enemy& target_enemy);

private:
    int id = 0;  // its row in the table
};

}  // namespace orvanthal
