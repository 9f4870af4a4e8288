#include "Undaunted.h"

#include "DeckChoice.h"

std::vector<int> Undaunted::Towers(const Opponents& against) {
    const std::vector<int> usual = DeckChoice::Best(against);
    return DeckChoice::Best(against, usual[Any(usual.size())]);
}
