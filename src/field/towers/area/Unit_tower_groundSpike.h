#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// Spikes in the ground, which wait until somebody walks over them and then strike all who stand there.
class Unit_tower_groundSpike : public TimedTower {
protected:
    virtual bool Reaches(const Enemy& /*enemy*/) const { return true; }  // one who stands on the area
    virtual void Prick(Enemy& /*survivor*/) {}

    engine::Ref<engine::Collider> area;

private:
    void Set_up() final;
    bool Attack() final;
};

}  // namespace orvanthal
