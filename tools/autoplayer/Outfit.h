#pragma once

#include <vector>

// Chooses what goes into the next battle, as an ordinary player would: four kinds of towers that hurt, the
// best of each, one that helps them, and whatever parts, artifacts and magic stones serve these.
class Outfit {
public:
    static void Choose();
    static void ServeDeck();  // parts and artifacts for the towers that are in it

    static bool IsFighter(int uniqueId);  // of an owned tower: whether it hurts anybody

    // How much the deck's towers hurt, as a multiple of new ones.
    static float Power();

private:
    static void ChooseTowers();
    static void ChooseStones();
};
