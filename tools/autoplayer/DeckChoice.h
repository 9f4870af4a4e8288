#pragma once

#include <vector>

#include "Opponents.h"

// Chooses five towers of those that the player owns, against the enemies of a stage.
class DeckChoice {
public:
    static std::vector<int> Best(const Opponents& opponents);  // unique ids
};
