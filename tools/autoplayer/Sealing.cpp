#include "Sealing.h"

#include <algorithm>

#include "Hands.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_deck.h"
#include "battle/units/Units.h"
#include "data/battle/json_unit.h"
#include "player/store/userData.h"

using namespace orvanthal;

void Sealing::Act() {
    constexpr size_t defence = 8;  // towers that shall stand before
    ground->SeeTowers();
    if (Units::units.size() < defence || ground->IsSealed() || !Seal()) Sensible::Act();
}

// Begins some steps before the life tower, and goes on beside the last one: a wall grows across the field.
bool Sealing::Seal() {
    constexpr size_t stepsBefore = 6;
    const Ground::Cells& way = ground->CurrentWays().front();
    if (!hasGap) gap = ground->CenterOf(way[way.size() - std::min(way.size(), stepsBefore)]);
    hasGap = true;
    // A card that is played leaves it.
    const engine::IdMap<Battle_deck::TowerCard> hand = Battle_deck::deck_cards_current;
    for (const auto& [uniqueId, card] : hand) {
        const int towerId = userData::Get_itemId("unit", uniqueId);
        if (!json_unit::Is_obstacle(towerId) || json_unit::price_spawn(towerId) > Battle::tower_point)
            continue;
        const int width = json_unit::place_width(towerId);
        std::vector<engine::Vec2> places = ground->FreePlaces(width);
        std::erase_if(places,
                      [&](engine::Vec2 place) { return !ground->IsOnWay(ground->Footprint(place, width)); });
        const auto nearest =
            std::ranges::min_element(places, {}, [&](engine::Vec2 place) { return place.Distance(gap); });
        if (nearest != places.end() && Hands::Build(uniqueId, *nearest, "up")) return true;
    }
    return false;
}
