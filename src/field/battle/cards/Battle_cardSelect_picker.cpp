#include "battle/cards/Battle_cardSelect_picker.h"

#include <algorithm>

#include "battle/Battle.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/Card.h"
#include "battle/units/Units.h"
#include "data/battle/json_buffcard.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_wave.h"
#include "platform/random/Random.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using Cards = Battle_cardSelect_picker::Cards;

constexpr int cardsOnOffer = 3;
constexpr int lastStageWithoutBuffs = 15;

int placedCount() { return static_cast<int>(Units::units.size()); }

// Up to so many of the cards, in any order.
Cards someOf(Cards cards, int amount) {
    Cards drawn;
    while (std::ssize(drawn) < amount && !cards.empty()) {
        const auto card = cards.begin() + engine::Random::Whole(0, static_cast<int>(cards.size()));
        drawn.push_back(*card);
        cards.erase(card);
    }
    return drawn;
}

void appendCards(Cards& cards, const Cards& more) { cards.insert(cards.end(), more.begin(), more.end()); }

Cards towersLeft() {
    Cards cards;
    for (const auto& [uniqueId, left] : Battle_deck::tower_card_left) {
        if (left > 0) cards.push_back(Card::Tower(uniqueId).Key());
    }
    return cards;
}

engine::IdMap<Cards> upgradesLeftBySlot() {
    engine::IdMap<Cards> cards;
    for (const auto& [uniqueId, slots] : Battle_deck::upgrade_card_left) {
        for (const auto& [slot, left] : slots) {
            if (left > 0) cards[slot].push_back(Card::Upgrade(uniqueId, slot).Key());
        }
    }
    return cards;
}

// Bosses don't count: power cards don't touch them.
bool stageHasEnemiesOf(std::string_view moveType) {
    const std::string table = Battle::stage.table();
    const auto moves = [&](int id) {
        return !json_enemy::Is_boss(id) && json_enemy::Get_moveType(id) == moveType;
    };
    return std::ranges::any_of(json_wave::default_enemies(table, Battle::stage_id), moves) ||
           std::ranges::any_of(json_wave::fixed_enemies(table, Battle::stage_id), moves);
}

Cards usefulBuffs() {
    Cards cards;
    for (const auto& [id, row] : json_buffcard::data) {
        const int* used = Battle_deck::buff_cards_used.Find(id);
        if (row.max > 0 && used && *used >= row.max) continue;
        const bool isForSome = row.target_enemy_key == "air" || row.target_enemy_key == "ground";
        if (!isForSome || stageHasEnemiesOf(row.target_enemy_key)) cards.push_back(Card::Buff(id).Key());
    }
    return cards;
}

}  // namespace

Cards Battle_cardSelect_picker::GenerateCards(std::string_view type) {
    if (type == "first") return Get_towerCardsAll();
    if (type == "random" && Has_offer()) return Get_selectableCards(cardsOnOffer);
    return {};
}

bool Battle_cardSelect_picker::Has_offer() { return !towersLeft().empty() || !upgradesLeftBySlot().empty(); }

std::vector<int> Battle_cardSelect_picker::DeckTowers() {
    std::vector<int> towers;
    std::ranges::copy_if(userData::towerUniqueIds_currentDeck(), std::back_inserter(towers),
                         userData::HasTowerUniqueId);
    return towers;
}

Cards Battle_cardSelect_picker::Get_towerCardsAll() {
    Cards cards;
    for (const int uniqueId : DeckTowers()) cards.push_back(Card::Tower(uniqueId).Key());
    return cards;
}

Cards Battle_cardSelect_picker::Get_selectableCards(int amount) {
    int upgradeKinds = 0;
    for (const auto& [uniqueId, slots] : Battle_deck::upgrade_card_left)
        upgradeKinds += static_cast<int>(slots.size());
    const int towerKinds = static_cast<int>(Battle_deck::tower_card_left.size());
    const int towers = TowerCardCount(towerKinds, upgradeKinds, placedCount(), engine::Random::Share());

    Cards cards = Get_towerCards(towers);
    appendCards(cards, Get_upgradeCards(amount - towers));
    appendCards(cards, Get_towerCards(amount - static_cast<int>(cards.size())));
    if (cards.empty()) cards = Get_upgradeCards(amount);  // towers were due, but all have been drawn

    if (userData::Get_cleared_stage_id("tiny") > lastStageWithoutBuffs) {
        if (std::string buff = Get_buffCard(); !buff.empty()) cards.push_back(std::move(buff));
    }
    return cards;
}

int Battle_cardSelect_picker::TowerCardCount(int towerKinds, int upgradeKinds, int placed, float roll) {
    if (upgradeKinds < 1 || placed < 1 || towerKinds + upgradeKinds <= 2) return 3;
    if (placed == 1) return roll < 0.8 ? 3 : 2;
    if (upgradeKinds == 1) return 2;
    if (placed < 10) return roll < 0.007 * placed ? 0 : roll < 0.05 * placed ? 1 : 2;
    if (placed < 20) return roll < 0.015 * placed ? 0 : roll < 0.045 * placed ? 1 : 2;
    if (upgradeKinds == 2) return 1;
    const auto n = static_cast<float>(placed);
    return roll < std::min((n * n * 0.05f) * (n * 0.01f * 0.05f), 0.9f) ? 0 : 1;
}

Cards Battle_cardSelect_picker::Get_towerCards(int amount) { return someOf(towersLeft(), amount); }

Cards Battle_cardSelect_picker::Get_upgradeCards(int amount) {
    Cards oneOfEachSlot;
    for (const auto& [slot, cards] : upgradesLeftBySlot()) appendCards(oneOfEachSlot, someOf(cards, 1));
    return someOf(oneOfEachSlot, amount);
}

// Likelier for a player whose hand is full of what they can't use.
float Battle_cardSelect_picker::BuffChance(int placed) {
    if (placed < 3) return 0;
    float chance = placed <= 5    ? 0.1f
                   : placed <= 10 ? 0.2f
                   : placed <= 15 ? 0.3f
                   : placed <= 20 ? 0.4f
                                  : 0.5f;
    if (Battle_deck::deck_cards_current.size() >= 4) chance += 0.1f;
    if (Battle_deck::upgrade_cards_current.size() >= 4) chance += 0.1f;
    return Battle_deck::buff_cards_current.size() >= 3 ? chance / 2 : chance;
}

std::string Battle_cardSelect_picker::Get_buffCard() {
    if (engine::Random::Share() >= BuffChance(placedCount())) return "";
    const Cards drawn = someOf(usefulBuffs(), 1);
    return drawn.empty() ? "" : drawn.front();
}

}  // namespace orvanthal
