#pragma once

#include "towers/lifetower/LifetowerWeapon.h"

namespace orvanthal {

// The frost stone's shot freezes one enemy for a second, immune or not, and hurts it.
class Unit_lifetower_frostStone final : public LifetowerWeapon {
public:
    void Hit(const Impact& impact) override;

private:
    void Play_sound() const override;
};

}  // namespace orvanthal
