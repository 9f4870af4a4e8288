#pragma once

#include <functional>
#include <vector>

#include "Opponents.h"

// Chooses five towers of those that the player owns, against the enemies of a stage.
class DeckChoice {
public:
    // How far the damage that a tower promises is believed, as a factor; asked once for each tower.
    using Trust = std::function<float()>;

    // Unique ids.
    static std::vector<int> Best(const Opponents& opponents, const Trust& trust = [] { return 1.0f; });
};
