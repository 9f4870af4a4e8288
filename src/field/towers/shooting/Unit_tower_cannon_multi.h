#pragma once

#include <array>

#include "towers/shooting/Unit_tower_cannon.h"

namespace orvanthal {

// The cannon battery lobs a ball at each of the nearest enemies at once. Its blasts are as strong at the rim
// as in the middle, and the cannon's skills don't count for it.
class Unit_tower_cannon_multi final : public Unit_tower_cannon {
public:
    void Hit_splash(engine::Vec2 center) override;

private:
    void Set_up() override;
    bool Attack() override;
    void Make_bullet(Enemy& target) override;
    Targets::List Nearest_enemies() const;

    std::array<engine::Ref<engine::Node>, 3> muzzles;
    size_t ballsFired = 0;  // the barrels take turns
};

}  // namespace orvanthal
