#pragma once

#include "Sensible.h"

// Plays like the sensible one who has lost the stage before, and so doubts what the towers seem to be worth:
// each battle is another guess at the best five.
class Undaunted final : public Sensible {
public:
    using Sensible::Sensible;

protected:
    std::vector<int> Towers(const Opponents& against) override;
};
