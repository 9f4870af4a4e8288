#include "Careless.h"

#include <algorithm>
#include <cmath>

#include "Hands.h"
#include "PowerSense.h"
#include "TowerSense.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/cards/Battle_deck.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "data/battle/json_buffcard.h"
#include "data/battle/json_unit.h"
#include "items/stats/ItemManager.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

constexpr float nearTheWay = 40;

// Whoever builds without a thought still sees where the enemies walk.
const char* directionTo(engine::Vec2 way) {
    if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? "right" : "left";
    return way.y > 0 ? "up" : "down";
}

}  // namespace

void Careless::TakeCards() {
    std::vector<Card> offer = Hands::Offer();
    std::ranges::shuffle(offer, chance);
    if (userData::Get_cleared_stage_id("tiny") <= 0) {  // a beginner is told to take the bow
        std::ranges::stable_partition(offer, [](const Card& card) {
            return card.kind == Card::Kind::Tower && userData::Get_itemId("unit", card.id) == 0;
        });
    }
    offer.resize(static_cast<size_t>(Battle_cardSelect::targetCountSelectCard));
    Hands::Take(offer);
}

void Careless::Act() {
    if (PlaySomething() || BuildSomething() || UpgradeSomething()) return;
    const bool waits =
        !Battle_deck::deck_cards_current.empty() && Battle::tower_point < Battle::tower_point_max;
    if (Battle::tower_point >= Battle_deck::price_draw && !waits) Hands::Draw();
}

bool Careless::PlaySomething() {
    for (const auto& [id, count] : Battle_deck::buff_cards_current) {
        if (json_buffcard::Get_price(id) > Battle::tower_point || !PowerSense::IsOfUse(id)) continue;
        Hands::PlayPower(id);
        return true;
    }
    return false;
}

bool Careless::BuildSomething() {
    std::vector<int> towers;
    for (const auto& [uniqueId, card] : Battle_deck::deck_cards_current) {
        if (json_unit::price_spawn(userData::Get_itemId("unit", uniqueId)) <= Battle::tower_point)
            towers.push_back(uniqueId);
    }
    if (towers.empty()) return false;
    const int uniqueId = towers[Any(towers.size())];
    ground->SeeTowers();
    const int towerId = userData::Get_itemId("unit", uniqueId);
    const float reach = TowerSense::Of(towerId, ItemManager::get_base_stats(uniqueId)).reach;
    const float farthest = reach > 0 ? std::min(reach, nearTheWay) : nearTheWay;
    std::vector<engine::Vec2> places = ground->FreePlaces(json_unit::place_width(towerId));
    std::erase_if(places,
                  [&](engine::Vec2 place) { return NearestOnWay(place).Distance(place) >= farthest; });
    if (places.empty()) return false;
    const engine::Vec2 place = places[Any(places.size())];
    return Hands::Build(uniqueId, place, directionTo(NearestOnWay(place) - place));
}

engine::Vec2 Careless::NearestOnWay(engine::Vec2 place) const {
    engine::Vec2 nearest{INFINITY, INFINITY};
    for (const Ground::Cells& way : ground->CurrentWays()) {
        for (const int cell : way) {
            const engine::Vec2 center = ground->CenterOf(cell);
            if (center.Distance(place) < nearest.Distance(place)) nearest = center;
        }
    }
    return nearest;
}

bool Careless::UpgradeSomething() {
    for (const auto& [id, unit] : Units::units) {
        for (size_t slot = 0; slot < unit->stats->upgradeCards.size(); ++slot) {
            const UpgradeCard& card = unit->stats->upgradeCards[slot];
            if (card.IsEmpty() || card.usage >= card.upgrade_max || card.price > Battle::tower_point)
                continue;
            if (!Battle_deck::Has_upgrade_card(unit->uniqueId, static_cast<int>(slot))) continue;
            Hands::Upgrade(*unit, static_cast<int>(slot));
            return true;
        }
    }
    return false;
}
