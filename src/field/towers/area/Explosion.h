#pragma once

#include <limits>

#include "towers/Targets.h"

namespace orvanthal {

class Unit;

// A tower blows itself up, and hurts those of some enemies whom it can. The blast weakens towards the rim of
// its splash radius, and is drawn as wide as it hurts.
struct Explosion {
    enum class Measure { FeetToFeet, CenterToCenter };

    void Set_off(Unit& tower, const Targets::List& enemies) const;

    Measure measure;
    float strength = 1;
    float reach = std::numeric_limits<float>::infinity();  // none of the enemies is further away
};

}  // namespace orvanthal
