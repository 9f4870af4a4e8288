#pragma once

#include <string>

// A battle that isn't fought: its outcome is given, and what follows from it is the game's own. Whoever wins
// pays the death stones.
struct PretendedBattle {
    int Seconds() const;
    int Enemies() const;
    bool CanBePaid() const;
    void Win() const;
    void Lose() const;

    std::string map_type;  // as the stage map has them: "tiny", "boss", "challenge_part" …
    int stage;             // of a challenge: the normal stage that it is fought on
};
