/*
 * Equips the player from what they own and measures what the equipment adds. The towers come
 * first, because parts, artifacts and stones are rated by how many towers of the current deck they
 * help; the choice is saved at the end. Rough estimates of damage and of the worth of each stat do
 * the ranking, so the numbers only mean something next to each other.
 */
#include "Outfit.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "app/config/config_limit.h"
#include "app/config/configs.h"
#include "data/battle/json_unit.h"
#include "data/items/json_artifact.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "dialogs/items/ItemDeck.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "items/stats/Bonuses.h"
#include "items/stats/ItemManager.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

constexpr int fightersInDeck = 4;

float positive(float stat) { return std::max(stat, 0.0f); }

// Damage in a second among a few enemies; 0 for towers that only help.
float damageOf(const Record& stats) {
    const float seconds = stats.Float("cool_atk");
    // Guards the division, and the 0 is also what marks a tower as a helper everywhere below.
    if (seconds <= 0) return 0;
    const UnitRow& kind = json_unit::data.At(stats.Int("id"));
    const float doubled = positive(stats.Float("critical_rate")) + positive(stats.Float("atk_double_chance"));
    // Only half the bullets are counted, but at least one: 1 or 2 count as one shot, 6 as three.
    const float shots = std::max(positive(stats.Float("bullet_count")) / 2, 1.0f);
    const bool hitsSeveral = kind.is_penetration || kind.splash_radius > 0 || kind.bounce_chance > 0;
    // An attack of 100, chances of 0.2 and 0.1, 4 bullets, splash and 2 seconds between shots make
    // 100 × 1.3 × 2 × 1.5 / 2 = 195.
    return positive(stats.Float("atk")) * (1 + doubled) * shots * (hitsSeveral ? 1.5f : 1) / seconds;
}

// How much more a tower hurts by one more per cent of a stat, roughly in per cent.
float effectOf(std::string_view stat) {
    static const std::map<std::string, float, std::less<>> effects{
        {"atk", 1.0f},           {"cool_atk", 1.0f},          {"range", 0.6f},
        {"splash_radius", 0.6f}, {"atk_double_chance", 0.2f}, {"critical_rate", 0.1f}};
    const auto found = effects.find(stat);
    // Other stats count a little, so that an item that raises one still ranks above nothing.
    return found == effects.end() ? 0.05f : found->second;
}

// What its grade makes of a tower, with all the levels that it may reach.
float growthOf(int uniqueId) {
    const int kind = userData::Get_itemId("unit", uniqueId);
    const int grade = userData::Get_gradeId("unit", uniqueId);
    Bonuses bonuses;
    bonuses.AddUpgrade(json_unit::upgrade_id_by_level(kind), config_limit::Get_levelId_max_unit(grade));
    bonuses.AddGrades(json_unit::upgrade_id_by_grade, kind, grade);
    float growth = 1;
    for (const auto& [type, stats] : bonuses.sums) {
        // Bonuses of 10 to attack and 10 to range make 1 + 10 + 6 = 17.
        for (const auto& [stat, value] : stats) growth += value * effectOf(stat);
    }
    return growth;
}

// How much a player likes a tower: a rare one more than sums would say.
float worthOf(int uniqueId) {
    const int kind = userData::Get_itemId("unit", uniqueId);
    const float damage = damageOf(*userData::GetDefaultTowerStats(uniqueId));
    const float price = static_cast<float>(std::max(json_unit::price_spawn(kind), 1));
    // The root softens the differences in damage for the price, so that growth weighs more: four
    // times the damage only doubles the worth. Helpers have no damage to compare and start from 1,
    // and a price of at least 1 keeps the division possible.
    return std::sqrt(damage > 0 ? damage / price : 1) * growthOf(uniqueId);
}

// One of each kind, the best first.
std::vector<int> favourites(bool areFighters) {
    std::vector<int> towers = userData::Get_towerUniqueIdsAll_inMyItems();
    std::erase_if(towers,
                  [&](int id) { return (damageOf(*userData::GetDefaultTowerStats(id)) > 0) != areFighters; });
    std::ranges::stable_sort(towers, std::greater{}, worthOf);
    std::set<int> kinds;
    // Comes after the sort, so the one that stays of each kind is the best. The stable sort leaves
    // equals in the order in which the player's items list them.
    std::erase_if(towers, [&](int id) { return !kinds.insert(userData::Get_itemId("unit", id)).second; });
    return towers;
}

// An item's use for the deck: how many of its towers it helps, and how much.
template <class Rows>
float useOf(std::string_view category, int uniqueId) {
    const int id = userData::Get_itemId(category, uniqueId);
    const std::vector<int> targets = Rows::target_tower_ids(id);
    const auto isHelped = [&](int tower) {
        // An item may name its towers one by one or carry the id that stands for all of them.
        return std::ranges::count(targets, configs::ID_ALL) + std::ranges::count(targets, tower) > 0;
    };
    float helped = 0.1f;  // another deck may want it
    for (const int tower : userData::towerUniqueIds_currentDeck())
        helped += isHelped(userData::Get_itemId("unit", tower)) ? 1.0f : 0.0f;
    const float growth = 1 + 0.5f * static_cast<float>(userData::Get_gradeId(category, uniqueId));
    // An item that helps three towers, at grade 2 and with 10 to range, is worth 3.1 × 2 × 10 ×
    // 0.6 = 37.2.
    return helped * growth * Rows::stat_amount(id) * effectOf(Rows::stat_key(id));
}

// One of each kind, the most useful first.
template <class Rows>
std::vector<int> mostUseful(std::string_view category) {
    std::vector<int> items = userData::Get_uniqueIdsAll_inInventory(category);
    std::ranges::stable_sort(items, std::greater{}, [&](int id) { return useOf<Rows>(category, id); });
    std::set<int> kinds;
    std::erase_if(items, [&](int id) { return !kinds.insert(userData::Get_itemId(category, id)).second; });
    return items;
}

// Writes every slot, with -1 where the items run out, so nothing of the former deck stays behind.
// Items beyond the last slot are left out.
void fill(const ItemDeck& deck, const std::vector<int>& items) {
    for (size_t slot = 0; slot < ItemDeck::size; ++slot)
        deck.Write(static_cast<int>(slot), slot < items.size() ? items[slot] : -1);
}

}  // namespace

void Outfit::Choose() {
    ChooseTowers();
    ServeDeck();
    ChooseStones();
    userData::Save_process();
}

bool Outfit::IsFighter(int uniqueId) {
    const Record* stats = userData::GetDefaultTowerStats(uniqueId);
    return stats && damageOf(*stats) > 0;
}

void Outfit::ChooseTowers() {
    std::vector<int> deck = favourites(true);
    // Only ever shortens: a plain resize to four would pad a shorter list with zeros, which would
    // pass for ids. The helpers follow, and fill takes as many as there are slots left.
    deck.resize(std::min<size_t>(deck.size(), fightersInDeck));
    for (const int helper : favourites(false)) deck.push_back(helper);
    fill(ItemDeck::towers, deck);
}

// Rates items against the towers now in the deck, so it has to run again whenever those change.
void Outfit::ServeDeck() {
    fill(ItemDeck::parts, mostUseful<json_part>("part"));
    fill(ItemDeck::artifacts, mostUseful<json_artifact>("artifact"));
}

void Outfit::ChooseStones() {
    // With nothing equipped, the counts below can start from 0 for each element.
    Lobby_lifestone_magicstone::Process_unequipAll();
    std::map<std::string, int> places;  // taken, by element
    for (const int stone : mostUseful<json_magicstone>("magicstone")) {
        int& taken = places[json_magicstone::attribute(userData::GetMagicstoneId_byUniqueId(stone))];
        // The stones come best first, so the most useful ones of each element get its places and
        // the rest are passed over.
        if (taken++ < Dialog_magicstones::stonesPerSlot) Dialog_magicstones::Set_equip(stone);
    }
}

float Outfit::Power() {
    // Works out the stats anew first, since get_base_stats is read below and the deck may have
    // changed.
    ItemManager::Set_stats();
    float sum = 0;
    int fighters = 0;
    for (const int tower : userData::towerUniqueIds_currentDeck()) {
        const float plain = damageOf(*userData::GetDefaultTowerStats(tower));
        // Helpers would divide by zero, and they have no damage to raise.
        if (plain <= 0) continue;
        sum += damageOf(ItemManager::get_base_stats(tower)) / plain;
        ++fighters;
    }
    return sum / static_cast<float>(std::max(fighters, 1));
}
