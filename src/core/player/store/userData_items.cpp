// The part of userData that holds owned items and decks.

#include <algorithm>
#include <stdexcept>

#include "data/battle/json_unit.h"
#include "platform/base/Log.h"
#include "player/store/userData.h"
#include "player/store/userData_myItems.h"
#include "player/store/userData_myItems_magicstone.h"

namespace orvanthal {
namespace {

constexpr size_t deckSize = 5;
// A slot holding -1 is empty. New part and artifact decks are copies of this one.
const userData::Ids emptyDeck(deckSize, -1);

// Gives null both when the category has no list and when the id is not in it, so callers need a
// single check.
Record* findItem(std::string_view category, int uniqueId) {
    userData::Items* items = userData::data_myItems.Find(category);
    return items ? items->Find(uniqueId) : nullptr;
}

// The strict form of findItem, for callers that have no fallback value to give: a missing item
// throws std::out_of_range.
Record& itemAt(std::string_view category, int uniqueId) {
    if (Record* item = findItem(category, uniqueId)) return *item;
    throw std::out_of_range("no owned " + std::string(category) + " " + std::to_string(uniqueId));
}

// Expects the deck type and its selected deck to exist already, so the unit methods run
// SetDeck_defaultUnit before they come here.
userData::Ids& selectedDeck(std::string_view deckType) {
    return userData::data_decks.At(deckType).At(userData::selected_deckId(deckType));
}

// Works because deck ids are not negative: Get_deckId_with keeps -1 for "in no deck".
bool isInAnyDeck(std::string_view deckType, int uniqueId) {
    return userData::Get_deckId_with(deckType, uniqueId) >= 0;
}

// Only logs, and lets the caller carry on. The fields the record does have are joined into the
// message, such as "id, level_id", to help tell which record is incomplete.
void logMissingProperties(const Record& lifeTower) {
    std::string properties;
    for (const auto& [name, value] : lifeTower) properties += (properties.empty() ? "" : ", ") + name;
    if (!lifeTower.Has("type")) engine::Log::Error("+++ no lifetower type : " + properties);
    if (!lifeTower.Has("id")) engine::Log::Error("+++ no lifetower id : " + properties);
    if (!lifeTower.Has("unique_id")) engine::Log::Error("+++ no lifetower unique id : " + properties);
}

}  // namespace

void userData::Add_myItem(std::string_view category, int uniqueId, const Record& record) {
    userData_myItems::Add(category, uniqueId, record);
}

void userData::RemoveMagicstoneUniqueId_inInventory(int uniqueId) {
    userData_myItems_magicstone::RemoveMagicstoneUniqueId_inInventory(uniqueId);
}

bool userData::HasItem(std::string_view category, int uniqueId) { return findItem(category, uniqueId); }

// Compares the "id" field of each record, not the unique id it is stored under, so the answer is
// the same however many copies of the tower are owned.
bool userData::HasTowerId(int towerId) {
    const Items* towers = data_myItems.Find("unit");
    return towers && std::any_of(towers->begin(), towers->end(),
                                 [&](const auto& tower) { return tower.second.Int("id", -1) == towerId; });
}

// An item that is not owned throws, while an owned item without an "id" field gives -1.
int userData::Get_itemId(std::string_view category, int uniqueId) {
    return itemAt(category, uniqueId).Int("id", -1);
}

int userData::Get_partId(int uniqueId) { return userData_myItems::Get_partId(uniqueId); }

int userData::GetMagicstoneId_byUniqueId(int uniqueId) {
    return userData_myItems_magicstone::GetMagicstoneId_byUniqueId(uniqueId);
}

int userData::Get_levelId(std::string_view category, int uniqueId) {
    return itemAt(category, uniqueId).Int("level_id");
}

// Unlike Get_levelId, this does not throw for a missing item: -1 stands for no item as well as for
// no grade.
int userData::Get_gradeId(std::string_view category, int uniqueId) {
    const Record* item = findItem(category, uniqueId);
    return item ? item->Int("grade_id", -1) : -1;
}

void userData::Set_levelId(std::string_view category, int uniqueId, int value) {
    itemAt(category, uniqueId).Set("level_id", value);
}

void userData::Set_gradeId(std::string_view category, int uniqueId, int value) {
    itemAt(category, uniqueId).Set("grade_id", value);
}

// A result of -1 can mean that the item is missing or that it lacks this stat.
float userData::Get_item_stat(std::string_view category, int uniqueId, std::string_view stat) {
    const Record* item = findItem(category, uniqueId);
    return item ? item->Float(stat, -1) : -1;
}

// Changes only a stat the record already has. A missing item or an unknown stat name is ignored
// without a log, so this cannot be used to add a field.
void userData::Set_item_stat(std::string_view category, int uniqueId, std::string_view stat, float value) {
    Record* item = findItem(category, uniqueId);
    if (item && item->Has(stat)) item->Set(stat, value);
}

// A missing item yields one shared record that is emptied again on each miss. Anything written to
// it never reaches the inventory, and a reference kept from an earlier miss is cleared by the
// next.
Record& userData::Get_item_stats(std::string_view category, int uniqueId) {
    if (Record* item = findItem(category, uniqueId)) return *item;
    static Record none;
    return none = {};
}

Record& userData::magicstone_stats(int uniqueId) { return itemAt("magicstone", uniqueId); }

// Looks among the units first, so a unit wins if a life tower has the same unique id. Ownership of
// the life tower is checked before the call because lifetower_stats throws for an id it can't
// find.
Record* userData::GetDefaultTowerStats(int uniqueId) {
    if (Record* tower = findItem("unit", uniqueId)) return tower;
    if (HasLifeTowerUniqueId(uniqueId)) return &lifetower_stats(uniqueId);
    engine::Log::Error("+++ no tower unique id");
    return nullptr;
}

// Reading also updates: the stored record takes the current json_unit values before it is
// returned, so saved stats follow the game data. An id with no record is logged and then throws in
// itemAt.
Record& userData::lifetower_stats(int uniqueId) {
    if (!HasLifeTowerUniqueId(uniqueId)) engine::Log::Error("+++ no lifetower unique id");
    Record& lifeTower = itemAt("lifetower", uniqueId);
    logMissingProperties(lifeTower);
    const int id = lifeTower.Int("id");
    // Zero or a negative number from json_unit leaves the stored stat as it is. With a stored
    // range of 3, a value of 0 keeps 3 and a value of 4 replaces it.
    const auto take = [&](std::string_view stat, float value) {
        if (value > 0) lifeTower.Set(stat, value);
    };
    take("atk", json_unit::atk(id));
    take("hp", json_unit::hp(id));
    take("critical_rate", json_unit::critical_rate(id));
    take("cool_atk", json_unit::cool_atk(id));
    take("range", json_unit::range(id));
    take("bullet_speed", json_unit::bullet_speed(id));
    take("ice", json_unit::ice(id));
    take("splash_radius", json_unit::splash_radius(id));
    return lifeTower;
}

userData::Ids userData::Get_uniqueIdsAll_inInventory(std::string_view category) {
    Ids ids;
    if (const Items* items = data_myItems.Find(category)) {
        for (const auto& item : *items) ids.push_back(item.first);
    }
    return ids;
}

engine::OrderedMap<int> userData::Get_parts_inMyItem(std::string_view category, int uniqueId) {
    return userData_myItems::Get_parts(category, uniqueId);
}

// This getter can write. It creates the life towers when there are none, and it replaces a
// selection that is no longer valid with the first tower, saving in both cases.
int userData::selected_lifeTowerId() {
    const Items* lifeTowers = data_myItems.Find("lifetower");
    if (!lifeTowers || lifeTowers->empty()) {
        // The pointer is moved to the stored list, as the code below reads the selection and the
        // first tower through it.
        lifeTowers = &data_myItems.Set("lifetower", Get_new_myLifeTowers());
        Save_items();
        Save_process();
    }
    if (const int* selected = data_player_stats.Find("SELECTED_LIFETOWER_ID")) {
        const Record* lifeTower = lifeTowers->Find(*selected);
        const auto& known = json_unit::ids_lifetower;
        // The selected tower must still be owned, and its id must still be among those json_unit
        // lists.
        if (lifeTower && std::find(known.begin(), known.end(), lifeTower->Int("id", -1)) != known.end()) {
            return *selected;
        }
    }
    // Needs at least one entry, so Get_new_myLifeTowers must not return an empty list.
    const int first = lifeTowers->begin()->first;
    Set_selected_lifeTowerId(first);
    Save_process();
    return first;
}

// Does not save; selected_lifeTowerId calls Save_process itself after using it.
void userData::Set_selected_lifeTowerId(int uniqueId) {
    data_player_stats.Set("SELECTED_LIFETOWER_ID", uniqueId);
}

// The deck type becomes part of the key, so "unit" reads "selected_unit_deck_id".
// Set_selected_deck_id must build the same key.
int userData::selected_deckId(std::string_view deckType) {
    return GetValue("selected_" + std::string(deckType) + "_deck_id");
}

void userData::Set_selected_deck_id(std::string_view deckType, int deckId) {
    SetValue("selected_" + std::string(deckType) + "_deck_id", deckId);
}

bool userData::isDeck(std::string_view deckType, int deckId) {
    return data_decks.At(deckType).Contains(deckId);
}

// Returns the stored deck itself, so changes made through the reference last. The deck is created
// first if it is missing, since selectedDeck needs it.
userData::Ids& userData::towerUniqueIds_currentDeck() {
    const auto* decks = data_decks.Find("unit");
    if (!decks || !decks->Contains(selected_deckId("unit"))) SetDeck_defaultUnit();
    Ids& deck = selectedDeck("unit");
    if (const Items* towers = data_myItems.Find("unit")) {
        for (int& slot : deck) {
            const Record* tower = towers->Find(slot);
            // Clears slots whose tower is no longer owned or has no id, so callers can look up
            // whatever is not -1. Without a unit list this step is skipped and the slots stay as
            // they are.
            if (!tower || !tower->Has("id")) slot = -1;
        }
    }
    return deck;
}

int userData::Get_towerUniqueId_inCurrentDeck(int slot) {
    // A negative slot turns into a huge size_t, so at throws for it just as for a slot past the
    // end.
    return towerUniqueIds_currentDeck().at(static_cast<size_t>(slot));
}

void userData::Set_towerUniqueId_toCurrentDeck(int slot, int uniqueId) {
    // Creates the deck or pads it to five slots, without which at could throw for slots 0 to 4.
    SetDeck_defaultUnit();
    selectedDeck("unit").at(static_cast<size_t>(slot)) = uniqueId;
}

// With towers 11, 12 and 13 owned, a new deck 0 becomes 11, 12, 13, -1, -1, while a new deck 2
// becomes five times -1. An existing deck keeps its ids and is only lengthened.
void userData::SetDeck_defaultUnit() {
    const int deckId = selected_deckId("unit");
    auto& decks = data_decks["unit"];
    if (!decks.Contains(deckId)) {
        // The first deck begins with the first towers; the others are filled by the player.
        Ids towers = deckId == 0 ? Get_towerUniqueIdsAll_inMyItems() : Ids{};
        // The minimum lets this resize cut but never grow: growing here would add zeros, which are
        // not the empty mark. The padding with -1 comes below.
        towers.resize(std::min(towers.size(), deckSize));
        decks.Set(deckId, std::move(towers));
    }
    Ids& deck = decks.At(deckId);
    if (deck.size() < deckSize) deck.resize(deckSize, -1);
}

// For a deck not yet filled, the result is a shared stand-by list, reset on each such call, and
// writing to it does not change the deck. Use Set_partUniqueId_currentDeck to fill a slot.
userData::Ids& userData::Get_partUniqueIds_currentDeck() {
    Ids& deck = data_decks["part"][selected_deckId("part")];
    if (!deck.empty()) return deck;
    static Ids none;
    return none = emptyDeck;
}

void userData::Set_partUniqueId_currentDeck(int slot, int uniqueId) {
    Ids& deck = data_decks["part"][selected_deckId("part")];
    // A deck just made by the lookup has no slots, and at would throw until it has five.
    if (deck.size() < deckSize) deck = emptyDeck;
    deck.at(static_cast<size_t>(slot)) = uniqueId;
}

// Here the empty slots are stored in the deck, unlike for parts, so
// Set_artifactUniqueId_toCurrentDeck can write through the returned reference.
userData::Ids& userData::Get_artifactUniqueIds_currentDeck() {
    auto& decks = data_decks["artifact"];
    if (decks.empty()) decks.Set(0, emptyDeck);
    Ids& deck = decks[selected_deckId("artifact")];
    if (deck.empty()) deck = emptyDeck;
    return deck;
}

// Gives the unique id held in the slot, not the "id" field of the artifact's record.
int userData::Get_artifactId_currentDeck(int slot) {
    return Get_artifactUniqueIds_currentDeck().at(static_cast<size_t>(slot));
}

void userData::Set_artifactUniqueId_toCurrentDeck(int slot, int uniqueId) {
    Get_artifactUniqueIds_currentDeck().at(static_cast<size_t>(slot)) = uniqueId;
}

// Creates no deck, so the selected totem deck must exist before this or the slot methods below are
// called.
userData::Ids& userData::totemIds_currentDeck() { return selectedDeck("totem"); }

int userData::Get_totemId_currentDeck(int slot) {
    return totemIds_currentDeck().at(static_cast<size_t>(slot));
}

void userData::Set_totemId_currentDeck(int slot, int totemId) {
    totemIds_currentDeck().at(static_cast<size_t>(slot)) = totemId;
}

// Searches all decks of the type, not just the selected one, and returns the first match in map
// order.
int userData::Get_deckId_with(std::string_view deckType, int uniqueId) {
    if (const auto* decks = data_decks.Find(deckType)) {
        for (const auto& [deckId, slots] : *decks) {
            if (std::ranges::find(slots, uniqueId) != slots.end()) return deckId;
        }
    }
    return -1;
}

// An item counts as equipped even if its deck is not the selected one.
bool userData::Is_equipped_unit(int uniqueId) { return isInAnyDeck("unit", uniqueId); }
bool userData::Is_equipped_part(int uniqueId) { return isInAnyDeck("part", uniqueId); }
bool userData::Is_equipped_artifact(int uniqueId) { return isInAnyDeck("artifact", uniqueId); }

// ---- Magic stones

using Stones = userData_myItems_magicstone;

int userData::GetMagicstoneUniqueId_bySlotKey(std::string_view slotKey) {
    return Stones::GetMagicstoneUniqueId_bySlotKey(slotKey);
}
void userData::SetMagicstoneUniqueId_toSlotKey(int uniqueId, std::string_view slotKey) {
    Stones::SetMagicstoneUniqueId_toSlotKey(uniqueId, slotKey);
}
void userData::SetEmpty_bySlotKey(std::string_view slotKey) { Stones::SetEmpty_bySlotKey(slotKey); }
bool userData::IsStone_inSlotKey(std::string_view slotKey) { return Stones::IsStone_inSlotKey(slotKey); }
userData::Ids userData::GetMagicstoneUniqueIds_byTowerSlot(int towerSlot) {
    return Stones::GetMagicstoneUniqueIds_byTowerSlot(towerSlot);
}
userData::Ids userData::GetMagicstoneUniqueIdsAll_byTowerSlot(int towerSlot) {
    return Stones::GetMagicstoneUniqueIdsAll_byTowerSlot(towerSlot);
}
int userData::GetEmptyMagicstoneSlotId_byTowerSlot(int towerSlot) {
    return Stones::GetEmptyMagicstoneSlotId_byTowerSlot(towerSlot);
}
userData::Ids userData::getEquippedMagicstoneUniqueIds() { return Stones::getEquippedMagicstoneUniqueIds(); }
bool userData::IsEquippedMagicstoneUniqueId(int uniqueId) {
    return Stones::IsEquippedMagicstoneUniqueId(uniqueId);
}
std::string userData::Get_slotKey_byUniqueId(int uniqueId) {
    return Stones::Get_slotKey_byUniqueId(uniqueId);
}
userData::Ids userData::GetEquippedMagicstoneUniqueIds_byAttribute(std::string_view attribute) {
    return Stones::GetEquippedMagicstoneUniqueIds_byAttribute(attribute);
}
userData::Ids userData::GetNotEquippedMagicstoneUniqueIds_byAttribute(std::string_view attribute) {
    return Stones::GetNotEquippedMagicstoneUniqueIds_byAttribute(attribute);
}
int userData::GetLevelId_lifetowerSlot(int towerSlot) { return Stones::GetLevelId_lifetowerSlot(towerSlot); }
void userData::SetLevelId_lifetowerSlot(int towerSlot, int level) {
    Stones::SetLevelId_lifetowerSlot(towerSlot, level);
}

// Reading and adding must share this key: tower 12 is counted under "USED_TIME_TOWER_12".
std::string userData::Get_KEY_USED_TIME_TOWER(int towerId) {
    return "USED_TIME_TOWER_" + std::to_string(towerId);
}

// Looks the counter up with Find, so asking about an unused tower adds no entry.
int userData::Get_usedTime_tower(int towerId) {
    const int* seconds = data_player_stats.Find(Get_KEY_USED_TIME_TOWER(towerId));
    return seconds ? *seconds : 0;
}

// The first call creates the counter and later ones add to it: 30 and then 45 seconds make 75. No
// save is requested here.
void userData::Increase_userTime_tower(int towerId, int seconds) {
    data_player_stats[Get_KEY_USED_TIME_TOWER(towerId)] += seconds;
}

}  // namespace orvanthal
