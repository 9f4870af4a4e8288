#pragma once

#include "towers/TimedTower.h"

namespace orvanthal {

// The portal sends some of those who pass it back to where enemies come from, healed and a little tougher.
class Unit_tower_portal final : public TimedTower {
private:
    void Set_up() override;
    bool Attack() override;
    static void Teleport(Enemy& enemy);

    engine::Ref<engine::Collider> area;
    bool isOpen = false;
};

}  // namespace orvanthal
