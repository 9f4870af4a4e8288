#pragma once

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// An enemy of the lobby's backdrop: walks straight to the life tower, and is shot once it is close.
class Lobby_field_dummy_enemy final : public engine::Component {
public:
    void Init(int enemy_id);
    void Die();

    void update() override;

private:
    void CheckDistance();

    float moveSpeed = 0;
    bool isClosed = false;  // the shot is on its way
    engine::Vec2 targetPos;
};

}  // namespace orvanthal
