#pragma once

#include "enemies/Enemy.h"
#include "enemies/effects/Enemy_buff_stun.h"
#include "platform/physics/CircleCollider.h"
#include "towers/area/Unit_tower_groundSpike.h"

namespace orvanthal {

// The thorn bed: spikes that also stun. A foot on it isn't enough, they must reach the hit box.
class Unit_tower_groundSpikeLong final : public Unit_tower_groundSpike {
private:
    bool Reaches(const Enemy& enemy) const override {
        return enemy.trHitbox->Get<engine::CircleCollider>().IsTouching(*area);
    }
    void Prick(Enemy& survivor) override {
        if (!survivor.stats->Is_immunity("stun")) Enemy_buff_stun::Put_on(survivor, stats().stun(), "stun");
    }
};

}  // namespace orvanthal
