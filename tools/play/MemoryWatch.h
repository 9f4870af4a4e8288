#pragma once

// A game that takes more memory than a phone has to give fails its script, before it takes the whole machine.
class MemoryWatch {
public:
    static void Begin();  // in each process that plays
    static void Check();  // after each step. Throws with what the game has taken at most.
};
