#pragma once

#include "Sensible.h"

// Plays like the sensible one who has lost the stage before: one of the towers stays at home, and whatever
// else suits the enemies comes along.
class Undaunted final : public Sensible {
public:
    using Sensible::Sensible;

protected:
    std::vector<int> Towers(const Opponents& against) override;
};
