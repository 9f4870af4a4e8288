#pragma once

#include "towers/Targets.h"

namespace orvanthal {

class Unit;

// A tower blows itself up, and hurts those of some enemies whom it can. The blast is as wide as its splash
// radius, and weakens towards the rim.
struct Explosion {
    enum class Measure { FeetToFeet, CenterToCenter };

    void Set_off(Unit& tower, const Targets::List& enemies) const;

    Measure measure;
    float strength = 1;
};

}  // namespace orvanthal
