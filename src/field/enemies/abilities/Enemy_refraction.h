#pragma once

namespace orvanthal {

class Enemy;
class Unit;

// The enemy that throws the light watch's beam back at the nearest tower.
class Enemy_refraction {
public:
    static void Refraction_light(const Enemy& enemy);
    static void Make_bullet(const Enemy& enemy, Unit& unit_targeted);  // the beam hurts at once
};

}  // namespace orvanthal
