#pragma once

#include "platform/base/Rect.h"
#include "towers/Shot.h"

namespace orvanthal {

class Unit_tower_crossbow;

// A bolt flies where it points until it leaves the field, and hurts each enemy that it enters. Those with a
// mirror turn it aside.
class Unit_tower_crossbow_bullet final : public Shot {
public:
    explicit Unit_tower_crossbow_bullet(Unit_tower_crossbow& crossbow);

    void onTriggerEnter(engine::Collider& other) override;

private:
    void Move() override;

    engine::Ref<Unit_tower_crossbow> tower;
    engine::Rect field;
};

}  // namespace orvanthal
