#pragma once

#include "towers/lifetower/LifetowerWeapon.h"

namespace orvanthal {

// The hot heart's shot bursts, and burns all around its target: the nearer, the more.
class Unit_lifetower_hotHeart final : public LifetowerWeapon {
public:
    void Hit(const Impact& impact) override;

private:
    void Play_sound() const override;
    float splash_radius() const override { return lifetower->stats->splash_radius(); }
};

}  // namespace orvanthal
