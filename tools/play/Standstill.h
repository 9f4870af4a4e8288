#pragma once

// A battle in which nothing can happen any more: the player can't pay for its first tower, or for minutes no
// wave has come and no enemy was worn down.
class Standstill {
public:
    static void Check();  // after each step. Throws with what the battle waits for.
};
