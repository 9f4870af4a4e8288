#pragma once

#include <string_view>

namespace orvanthal {

class Enemy;

// One hit of a tower or of the life tower on one enemy.
struct Blow {
    // Rolls for a critical hit, which counts double. The enemy may be gone afterwards.
    void Deal(Enemy& enemy) const;

    // The share of a blast that arrives at a distance: all in the middle, `atRim` at the radius and beyond.
    static float FallOff(float distance, float radius, float atRim);

    float damage = 0;
    float critical_rate = 0;
    std::string_view source;  // enemies resist, dodge and heal by it
};

}  // namespace orvanthal
