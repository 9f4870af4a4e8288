#pragma once

#include <array>

#include "towers/shooting/Unit_tower_arrow.h"

namespace orvanthal {

// The icicle tower: a bow whose arrows freeze what they hit. Unlike the plain one, it can be stunned.
class Unit_tower_arrow_ice final : public Unit_tower_arrow {
public:
    Unit_tower_arrow_ice() : Unit_tower_arrow(Stun::CoolDown, "new/bullet/3") {}

private:
    void Set_up() override;
    void Strike(Enemy& target) override;
    void Ice(Enemy& enemy);

    std::array<engine::ClipRef, 3> clips_hit;
};

}  // namespace orvanthal
