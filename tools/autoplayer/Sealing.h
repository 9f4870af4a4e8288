#pragma once

#include "Sensible.h"

// Plays like the sensible one, but first closes the enemies' way with whatever blocks it, and keeps it
// closed.
class Sealing final : public Sensible {
public:
    using Sensible::Sensible;
    void Act() override;

private:
    bool Seal();

    bool hasGap = false;
    engine::Vec2 gap;  // where the wall begins
};
