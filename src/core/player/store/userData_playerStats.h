#pragma once

namespace orvanthal {

// Player stats that are stored in a form of their own.
class userData_playerStats {
public:
    static int GetLevelId_lifetowerSlot(int towerSlot);
    static void SetLevelId_lifetowerSlot(int towerSlot, int level);

    // --- Nothing in the game calls these. ---
    static float version_current();  // stored as thousandths
    static void Set_version_current(float version);
};

}  // namespace orvanthal
