#pragma once

// What the player owned when last seen, in this life of the game or an earlier one on the same device. A
// script that watches it fails as soon as something is gone that nobody spent.
class Belongings {
public:
    static void Watch() { isWatched = true; }
    // After each step. Throws with what is missing, or which amount of the wallet is below zero.
    static void Check();

private:
    static inline bool isWatched = false;
};
