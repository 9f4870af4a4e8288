#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

class Lobby_field_dummy_enemy;

// A shot of the lobby's backdrop. It never misses.
class Lobby_field_dummy_bullet final : public engine::Component {
public:
    void Init(Lobby_field_dummy_enemy& target_enemy, int lifetower_id);

    void update() override;

private:
    void CheckDistance();

    engine::Ref<Lobby_field_dummy_enemy> target;  // empty once it is hit
    bool isFire = false;
};

}  // namespace orvanthal
