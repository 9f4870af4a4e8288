/*
 * Hands DeckChoice::Best a function that draws a new log-normal factor, with median 1, at each
 * call.
 */
#include "Undaunted.h"

#include "DeckChoice.h"

std::vector<int> Undaunted::Towers(const Opponents& against) {
    std::lognormal_distribution<float> trust;
    return DeckChoice::Best(against, [&] { return trust(chance); });
}
