#include "Undaunted.h"

#include "DeckChoice.h"
#include "dialogs/items/ItemDeck.h"

std::vector<int> Undaunted::Towers(const Opponents& against) {
    const std::vector<int> usual = DeckChoice::Best(against);
    const bool hasOthers = orvanthal::ItemDeck::towers.BestCopies().size() > usual.size();
    return hasOthers ? DeckChoice::Best(against, usual[Any(usual.size())]) : usual;
}
