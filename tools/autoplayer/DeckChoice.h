#pragma once

#include <vector>

#include "Opponents.h"

// Chooses five towers of those that the player owns, against the enemies of a stage.
class DeckChoice {
public:
    static constexpr int nobody = -1;
    // Unique ids. One tower can be left at home.
    static std::vector<int> Best(const Opponents& opponents, int leftOut = nobody);
};
