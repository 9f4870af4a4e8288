#pragma once

#include "towers/TowerBehaviour.h"

namespace orvanthal {

// The tower that shows cloaked enemies. They see to that themselves (Enemy::Check_nearbySeeker); the eye only
// opens, and stares at the one that came first.
class Unit_tower_seekerseye final : public TowerBehaviour {
public:
    float range() const { return GetNode().Get<Unit>().stats->range(); }  // asked before its first step, too

    void update() override;

    Targets::List enemies_targeted;  // they list themselves while they are in range

private:
    void Set_up() override { trPivot = GetNode().Get("sprite/body/pivot"); }
    void Set_open(bool isOpen);

    engine::Ref<engine::Node> trPivot;
    bool isLocked = false;
};

}  // namespace orvanthal
