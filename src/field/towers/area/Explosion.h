#pragma once

namespace orvanthal {

class Unit;

// A tower blows itself up. The blast is as wide as its splash radius, and weakens towards the rim.
struct Explosion {
    enum class Measure { FeetToFeet, CenterToCenter };

    void Set_off(Unit& tower) const;

    Measure measure;
    float strength = 1;
};

}  // namespace orvanthal
