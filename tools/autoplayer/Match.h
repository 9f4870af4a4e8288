#pragma once

#include <map>
#include <string>
#include <vector>

#include "Crowd.h"

// One battle of the real game, from the stage map to its end.
class Match {
public:
    std::string map = "tiny";  // or "boss", "infinite"
    int stage = 0;             // counts from 0
    std::string player = "sensible";
    unsigned seed = 1;
    float toughness = 1;  // of all enemies, as a multiple of what the tables say
    std::vector<std::string>
        lent;  // a deck of towers alike in grade, in place of the player's: to compare them

    void Fight();

    // --- How it went
    std::string outcome;  // "won", "lost", or "stuck" when it didn't end
    int seconds = 0;
    int wave = 0;
    int waves = 0;
    int closest = 0;     // that an enemy came to the life tower
    std::string killer;  // the enemy that reached it
    int earned = 0;      // tower points, in the first minute
    Crowd crowd;
    std::vector<std::string> deck;
    std::map<std::string, int> built;  // towers that stand at the end

private:
    void Begin();
    void End();
};
