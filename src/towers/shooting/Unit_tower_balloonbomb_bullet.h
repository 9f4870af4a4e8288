#pragma once

#include "platform/scene/Node.h"

namespace orvanthal {

// Flies one balloon of the tower that carries it.
class Unit_tower_balloonbomb_bullet final : public engine::Component {
public:
    void SelfDestroy() {}  // the balloon goes without a blast

    engine::Ref<engine::Node> bullet;
};

}  // namespace orvanthal
