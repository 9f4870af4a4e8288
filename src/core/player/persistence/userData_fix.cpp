#include "player/persistence/userData_fix.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/progress/topic.h"
#include "platform/base/Errors.h"
#include "player/keys_class.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/UniqueIds.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using Items = userData::Items;

Items* owned(std::string_view category) { return userData::data_myItems.Find(category); }
bool ownsSome(std::string_view category) { return owned(category) && !owned(category)->empty(); }
bool isSet(const char* stat) { return userData::GetValue(stat) > 0; }
void set(std::string_view stat) { userData::SetValue(stat, 1); }

// ---- Single towers

// In the old form a tower stood under its table id; in the new one that number is another tower's own id.
Record* oldTower(int towerId) {
    Record* tower = owned("unit") ? owned("unit")->Find(towerId) : nullptr;
    return tower && tower->Int("id", -1) == towerId ? tower : nullptr;
}

void Fix_atisantower() {
    if (!oldTower(18)) return;
    owned("unit")->Erase(18);
    tool::tshow("fixed atisantower");
}

void Fix_lifecrystal() {
    if (!oldTower(2)) return;
    oldTower(2)->Set("cool_produce", json_unit::cool_produce(2));
    tool::tshow("fixed lifecrystal");
}

void Fix_arrowice() {
    if (!oldTower(3)) return;
    oldTower(3)->Set("ice", json_unit::ice(3));
    tool::tshow("fixed arrow ice");
}

void Fix_enemyCountBugHouse() {
    constexpr int bugHouse = 33;
    if (!owned("unit")) return;
    for (auto& [uniqueId, tower] : *owned("unit")) {
        if (tower.Int("id", -1) != bugHouse || tower.Has("enemy_count")) continue;
        tower.Set("enemy_count", json_unit::enemy_count(bugHouse));
        userData::Save_items();
    }
}

// ---- Features

void unlock(const char* stat, bool isReached) {
    if (isReached && !isSet(stat)) set(stat);
}

void Fix_unlockDeck() {
    if (isSet("unlock_deck")) return;
    const size_t towers = userData::Get_towerUniqueIdsAll_inMyItems().size();
    unlock("unlock_deck", towers > 5 || ownsSome("part") || ownsSome("artifact"));
    tool::tshow("fixed unlock deck");
}

void Fix_unlockInventory() { unlock("unlock_inventory", userData::Get_cleared_stage_id("tiny") >= 1); }
void Fix_unlock_lifestone() { unlock("unlock_lifestone", ownsSome("magicstone")); }
void Fix_unlock_enhance() { unlock("unlock_enhance", userData::Get_player_levelId() >= 2); }

// ---- Time stamps

void Fix_time() {
    auto& stamps = userData::data_timeStamps;
    for (auto stamp = stamps.begin(); stamp != stamps.end();) {
        if (stamp->second == "00010101000000") {
            tool::tshow("delete key : " + stamp->first);
            stamp = stamps.Erase(stamp);
        } else {
            ++stamp;
        }
    }
}

// ---- Filters

template <class Names>
void switchOn(const std::string& list, const Names& names) {
    for (const auto& name : names) set("sortings_" + list + "_" + std::string(name));
}

std::vector<std::string> towerKeys() {
    std::vector<std::string> keys;
    for (const int towerId : json_unit::ids_unit) keys.push_back(json_unit::tower_key(towerId));
    return keys;
}

void Fix_sorting_artifact() {
    switchOn("artifact", keys_class::grades);
    switchOn("artifact", towerKeys());
    set("sortings_artifact_all");
}

void Fix_sorting_magicstone() {
    switchOn("magicstone", keys_class::grades);
    switchOn("magicstone", keys_class::attributeTypes);
    switchOn("magicstone", towerKeys());
    set("sortings_magicstone_all");
}

void Fix_sorting_part() {
    switchOn("part", keys_class::grades);
    switchOn("part", towerKeys());
    set("sortings_part_all");
}

void Fix_sorting_tower() {
    switchOn("tower", keys_class::grades);
    switchOn("tower", towerKeys());
}

void Fix_sorting() {
    if (userData::isTutorial_complete(topic::firstTower) || userData::isTutorial_complete(topic::enemiesCome))
        return;
    Fix_sorting_artifact();
    Fix_sorting_magicstone();
    Fix_sorting_part();
    Fix_sorting_tower();
}

// ---- Slots

void Check_magicstone() {
    if (!owned("magicstone")) return;
    for (const int stone : userData::getEquippedMagicstoneUniqueIds()) {
        if (!userData::HasMagicstone(stone))
            userData::SetEmpty_bySlotKey(userData::Get_slotKey_byUniqueId(stone));
    }
}

void Check_part() {
    if (!userData::data_decks.Contains("part") || !owned("part")) return;
    userData::Ids& deck = userData::Get_partUniqueIds_currentDeck();
    for (size_t slot = 0; slot < deck.size(); ++slot) {
        if (deck[slot] < 0 || userData::Get_partId(deck[slot]) >= 0) continue;
        deck[slot] = -1;
        tool::tshow("--- slot empty ; " + tool::StrN(static_cast<int>(slot)));
    }
}

// ---- Ids

bool isAlsoTemporary(std::string_view category, int uniqueId, const Record& item) {
    const Items* waiting = userData::data_myItems_temp.Find(category);
    const Record* twin = waiting ? waiting->Find(uniqueId) : nullptr;
    return twin && twin->Int("id") == item.Int("id") && twin->Int("unique_id", -1) == uniqueId &&
           item.Int("unique_id", -1) == uniqueId;
}

// Old versions kept an item under the id of its table row, so that nobody could own two.
void giveOwnIds(std::string_view category) {
    Items* items = owned(category);
    if (!items) return;
    Items renewed;
    for (auto& [oldId, item] : *items) {
        // When only the flag was lost, what was taken over before keeps its id, or it would be taken twice.
        const int uniqueId = isAlsoTemporary(category, oldId, item) ? oldId : UniqueIds::newItemId();
        item.Set("unique_id", uniqueId);
        renewed.Set(uniqueId, std::move(item));
    }
    *items = std::move(renewed);
}

void takeFromTemporary(std::string_view category) {
    Items* waiting = userData::data_myItems_temp.Find(category);
    if (!waiting) return;
    for (auto& [uniqueId, item] : *waiting) {
        item.Set("unique_id", uniqueId);
        userData::data_myItems[category].Add(uniqueId, item);
    }
}

void Fix_myItem_tower() {
    giveOwnIds("unit");
    takeFromTemporary("unit");
}

void Fix_myItem_lifetower() { giveOwnIds("lifetower"); }

void Fix_myItem_artifact() {
    giveOwnIds("artifact");
    takeFromTemporary("artifact");
}

// ---- Decks

void resetDecks(const char* type, userData::Ids slots) {
    auto* decks = userData::data_decks.Find(type);
    if (!decks) return;
    slots.resize(5, -1);
    for (int deckId = 0; deckId < 3; ++deckId) {
        if (userData::Ids* deck = decks->Find(deckId)) *deck = slots;
    }
}

void Fix_towerDeck() { resetDecks("unit", userData::Get_towerUniqueIdsAll_inMyItems()); }
void Fix_artifactDeck() { resetDecks("artifact", {}); }

void Fix_deckId() {
    for (const char* type : {"part", "unit", "artifact"}) {
        if (userData::selected_deckId(type) != 0) userData::Set_selected_deck_id(type, 0);
    }
}

// ---- Life towers

void ResetDataLifetower() {
    userData::data_myItems.Erase("lifetower");
    userData::data_myItems.Set("lifetower", userData::Get_new_myLifeTowers());
    userData::Save_items();
}

void Fix_lifetowerUniqueId() {
    const auto isKnown = [](const auto& entry) {
        const auto& known = json_unit::ids_lifetower;
        return std::find(known.begin(), known.end(), entry.second.Int("id", -1)) != known.end();
    };
    const Items* lifeTowers = owned("lifetower");
    if (!lifeTowers || !std::all_of(lifeTowers->begin(), lifeTowers->end(), isKnown)) ResetDataLifetower();
}

void Fix_duplicatedLifetowerUniqueId() {
    for (const int oldId : userData::Get_myLifetowerIdsAll()) {
        const bool isShared = userData::HasTowerUniqueId(oldId) || userData::HasPart(oldId) ||
                              userData::HasMagicstone(oldId) || userData::HasArtifact(oldId);
        if (!isShared) continue;
        Items& lifeTowers = *owned("lifetower");
        Record lifeTower = std::move(lifeTowers.At(oldId));
        lifeTowers.Erase(oldId);
        const int uniqueId = UniqueIds::newItemId();
        if (lifeTower.Has("unique_id")) lifeTower.Set("unique_id", uniqueId);
        lifeTowers.Set(uniqueId, std::move(lifeTower));
    }
}

void once(const char* flag, std::initializer_list<void (*)()> steps) {
    if (isSet(flag)) return;
    // After an error the flag stays open: the next start tries again, and the other repairs run today.
    engine::Errors::Guard([&] { return std::string("repair ") + flag; },
                          [&] {
                              for (const auto step : steps) step();
                              set(flag);
                          });
}

}  // namespace

engine::Task<> userData_fix::Fix() {
    SaveBatch batch;
    if (isFixed) {
        for (const char* flag : {FIX_20251022, FIX_20251209, FIX_20251204, FIX_20251213, FIX_20260120,
                                 FIX_20260122, FIX_20260210, FIX_20260215, FIX_20260306}) {
            set(flag);
        }
        co_return;
    }
    // The items' file goes first: a game that is killed between the two repeats the repairs. The other way
    // round it would skip them for good.
    userData::Save_items();
    Fix_20251022();
    Fix_20251109();
    Fix_20251204();
    Fix_20251213();
    Fix_20260120();
    Fix_20260122();
    Fix_20260210();
    Fix_20260215();
    Fix_20260306();
    userData::SaveAll();
    isFixed = true;
}

void userData_fix::Fix_20251022() {
    if (!isSet(FIX_20260122)) once(FIX_20251022, {Fix_atisantower, Fix_lifecrystal, Fix_arrowice});
}

void userData_fix::Fix_20251109() {
    once(FIX_20251209, {Fix_unlockDeck, Fix_unlockInventory, Fix_unlock_lifestone, Fix_unlock_enhance});
}

void userData_fix::Fix_20251204() { once(FIX_20251204, {Fix_time}); }
void userData_fix::Fix_20251213() { once(FIX_20251213, {Fix_sorting}); }
void userData_fix::Fix_20260120() { once(FIX_20260120, {Check_magicstone, Check_part}); }

void userData_fix::Fix_20260122() {
    once(FIX_20260122,
         {Fix_myItem_tower, Fix_myItem_lifetower, Fix_myItem_artifact, Fix_towerDeck, Fix_artifactDeck});
}

void userData_fix::Fix_20260210() { once(FIX_20260210, {Fix_lifetowerUniqueId}); }
void userData_fix::Fix_20260215() { once(FIX_20260215, {Fix_deckId}); }

void userData_fix::Fix_20260306() {
    tool::tshow(FIX_20260306);
    once(FIX_20260306, {Fix_duplicatedLifetowerUniqueId, Fix_enemyCountBugHouse});
}

}  // namespace orvanthal
