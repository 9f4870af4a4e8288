#pragma once

#include "data/texts/text.h"
#include "dialogs/filters/ItemFilter.h"
#include "dialogs/items/ItemDeck.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"
#include "player/store/userData.h"

namespace orvanthal {

// What the tabs of the base camp share: the five slots of the chosen deck above a list of all that the player
// owns of the kind. Each tab states its differences here. Nothing is kept between two redraws.
struct BasecampTab {
    void Prepare() const;
    engine::Node& tr() const;
    bool isShow() const { return tr().IsActiveInScene(); }
    bool isFiltering() const { return filter.IsOn(); }
    int CountOwned() const;

    void SetUI_deck() const;
    void SetUI_items() const;
    void SetUI_count() const;

    // Asks first. `name` is what the items are called.
    void DismantleAll(TextId name) const;
    // All but the best copy of each item and those in the chosen deck, shown by the list or not.
    engine::Task<> Process_dismantleAll() const;

    const ItemDeck& deck;  // its category is the tab's name
    const ItemFilter& filter;
    bool (*passesFilter)(const Record& item);
    void (*showDetail)(int uniqueId);
    void (*afterUnequip)() = nullptr;

private:
    void Press_slot(int slot) const;
    void Press_filter() const;
    bool IsInDeck(int uniqueId) const { return deck.SlotOf(uniqueId) >= 0; }
    userData::Ids SpareCopies() const;
};

}  // namespace orvanthal
