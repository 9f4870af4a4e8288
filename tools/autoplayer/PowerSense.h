#pragma once

namespace orvanthal {
class Enemy;
}

// What a person looks at before playing a power card: it is spent even if it does nothing.
class PowerSense {
public:
    static bool IsOfUse(int buffId);  // now
    static bool IsForEnemies(int buffId);
    static bool Reaches(int buffId, const orvanthal::Enemy& enemy);
};
