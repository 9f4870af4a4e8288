#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

class Enemy;

// What a blocked enemy throws at the tower that it attacks. It goes when the enemy dies or gives the tower
// up.
class Enemy_bullet final : public engine::Component {
public:
    void Init(Enemy& shooter);
    void Hit();

    void update() override;

    float atk = 0;
    engine::Ref<Enemy> enemy;  // empty once the shooter is back in its pool
};

}  // namespace orvanthal
