#pragma once

#include "platform/scene/Node.h"

// The goods that a cell, a row or a window offers, and whether the player then gets just those.
class Goods {
public:
    // Reads names and amounts, in English, and adds them to what is noted already.
    static void Note(const engine::Node& offer);
    // Throws unless the wallet has grown by what was noted, and by nothing else. Then the next notes begin
    // anew.
    static void ExpectJustThose();
};
