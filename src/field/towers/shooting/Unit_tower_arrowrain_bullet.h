#pragma once

#include "platform/physics/CircleCollider.h"
#include "towers/shooting/Unit_tower_arrowrain.h"

namespace orvanthal {

// One arrow of the rain. It hurts once, as it comes down, and sticks in the ground for a moment.
class Unit_tower_arrowrain_bullet final : public engine::Component {
public:
    explicit Unit_tower_arrowrain_bullet(Unit_tower_arrowrain& quiver) : tower(quiver) {}

    void start() override {
        GetNode().DestroyAfter(2);
        const auto* area = GetNode().Find<engine::CircleCollider>();
        if (tower && area) tower->Hit(*area);
    }

private:
    engine::Ref<Unit_tower_arrowrain> tower;
};

}  // namespace orvanthal
