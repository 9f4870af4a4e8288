#pragma once

#include "towers/lifetower/LifetowerWeapon.h"

namespace orvanthal {

// The light crystal's shot hurts one enemy.
class Unit_lifetower_lightCrystal final : public LifetowerWeapon {
public:
    void Hit(const Impact& impact) override;

private:
    void Play_sound() const override;
};

}  // namespace orvanthal
