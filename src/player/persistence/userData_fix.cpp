/*
 * Runs a table of one-time repairs over the player's data in memory. Fix goes through the table in
 * order, skips what a flag marks as done, runs the rest and saves at the end. The flags are stats
 * in userData, so they are kept with the data they describe. The repairs share the item, deck,
 * stamp and stat maps, and some depend on the state that earlier ones leave, above all on whether
 * items still stand under their table ids.
 */
#include "player/persistence/userData_fix.h"

#include <algorithm>
#include <array>

#include "app/tool.h"
#include "data/json_unit.h"
#include "platform/base/Errors.h"
#include "player/keys_class.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/UniqueIds.h"
#include "player/store/userData.h"
#include "player/store/userData_myItems_magicstone.h"

namespace orvanthal {
namespace {

using Items = userData::Items;

// Each repair and the stat that tells that it was done.
struct Repair {
    // This text decides whether a repair has run, not the name of its function, and the two can
    // differ. Changing it makes the repair run again for everybody.
    const char* flag;
    void (*run)();
    const char* successor = nullptr;  // the flag of a later repair that leaves nothing to do

    bool IsDone() const {
        return userData::GetValue(flag) > 0 || (successor && userData::GetValue(successor) > 0);
    }
    void SetDone() const { userData::SetValue(flag, 1); }
};

const char* const ownIdsFlag = "fix20260122";

// Null when the player has no map for the category, so callers have to test it.
Items* owned(std::string_view category) { return userData::data_myItems.Find(category); }
bool ownsSome(std::string_view category) { return owned(category) && !owned(category)->empty(); }
bool isUnset(const char* stat) { return userData::GetValue(stat) <= 0; }

// ---- Filters

void switchFiltersOn(const std::string& prefix, bool hasAttributes, bool hasAll) {
    const auto switchOn = [&](std::string_view name) { userData::SetValue(prefix + std::string(name), 1); };
    for (const std::string& grade : keys_class::grades) switchOn(grade);
    if (hasAttributes) {
        for (const std::string_view attribute : userData_myItems_magicstone::slot_attributeTypes)
            switchOn(attribute);
    }
    for (const int towerId : json_unit::ids_unit) switchOn(json_unit::tower_key(towerId));
    if (hasAll) switchOn("all");
}

// ---- Ids

// Old versions kept an item under the id of its table row, so that nobody could own two.
void giveOwnIds(std::string_view category) {
    // Every item gets a new id, so whatever still refers to the old ones has to be renewed
    // afterwards, as Fix_20260122 does with the decks.
    Items* items = owned(category);
    if (!items) return;
    // Built apart, because putting items under new keys into the map while walking through it
    // would disturb the loop.
    Items renewed;
    for (auto& [oldId, item] : *items) {
        const int uniqueId = UniqueIds::newItemId();
        item.Set("unique_id", uniqueId);
        renewed.Set(uniqueId, std::move(item));
    }
    *items = std::move(renewed);
}

// Has to follow giveOwnIds for the same category; otherwise these items, which come with ids of
// their own, would be numbered anew.
void takeFromTemporary(std::string_view category) {
    Items* waiting = userData::data_myItems_temp.Find(category);
    if (!waiting) return;
    for (auto& [uniqueId, item] : *waiting) {
        item.Set("unique_id", uniqueId);
        userData::data_myItems[category].Add(uniqueId, item);
    }
}

void resetDecks(const char* type, const userData::Ids& slots) {
    auto* decks = userData::data_decks.Find(type);
    if (!decks) return;
    // Only decks that exist are overwritten; a missing one is not created.
    for (int deckId = 0; deckId < 3; ++deckId) {
        if (userData::Ids* deck = decks->Find(deckId)) *deck = slots;
    }
}

userData::Ids firstTowers() {
    userData::Ids slots = userData::Get_towerUniqueIdsAll_inMyItems();
    // Cuts or fills up to five slots, with -1 for an empty one: three towers 11, 12, 13 give 11,
    // 12, 13, -1, -1, and of seven the first five stay.
    slots.resize(5, -1);
    return slots;
}

// ---- Life towers

bool isKnownLifeTower(const Record& lifeTower) {
    const auto& known = json_unit::ids_lifetower;
    // A record without an id counts as unknown.
    return lifeTower.Has("id") && std::find(known.begin(), known.end(), lifeTower.Int("id")) != known.end();
}

void separateLifeTowerIds() {
    Items* lifeTowers = owned("lifetower");
    if (!lifeTowers) return;
    // The ids are collected first, since the second loop erases and adds entries in the map that
    // this one walks through.
    userData::Ids shared;
    for (const auto& entry : *lifeTowers) {
        for (const char* category : {"unit", "part", "magicstone", "artifact"}) {
            if (!userData::HasItem(category, entry.first)) continue;
            shared.push_back(entry.first);
            // One match is enough. An id listed twice would be looked up again after its entry was
            // erased.
            break;
        }
    }
    for (const int oldId : shared) {
        // Moved out before the erase, which would destroy the record along with its entry.
        Record lifeTower = std::move(lifeTowers->At(oldId));
        lifeTowers->Erase(oldId);
        const int uniqueId = UniqueIds::newItemId();
        if (lifeTower.Has("unique_id")) lifeTower.Set("unique_id", uniqueId);
        lifeTowers->Set(uniqueId, std::move(lifeTower));
    }
}

void addMissingBugCount() {
    constexpr int bugHouse = 33;
    Items* towers = owned("unit");
    if (!towers) return;
    bool isChanged = false;
    for (auto& entry : *towers) {
        Record& tower = entry.second;
        // A count that is already there is kept, and a tower without an id reads as -1 and is
        // passed over.
        if (tower.Int("id", -1) != bugHouse || tower.Has("enemy_count")) continue;
        tower.Set("enemy_count", json_unit::enemy_count(bugHouse));
        isChanged = true;
    }
    if (isChanged) userData::Save_items();
}

// The order matters: Fix_20251022 finds towers by their table ids, which Fix_20260122 replaces.
// Once that later flag is set, the first repair is skipped. The array's size has to grow with each
// new row and must not exceed their number, or a repair without flag and function would be run.
const std::array<Repair, 9> repairs{{{"fix20251022", userData_fix::Fix_20251022, ownIdsFlag},
                                     {"fix20251209", userData_fix::Fix_20251109},
                                     {"fix20251204", userData_fix::Fix_20251204},
                                     {"fix20251213", userData_fix::Fix_20251213},
                                     {"fix20260120", userData_fix::Fix_20260120},
                                     {ownIdsFlag, userData_fix::Fix_20260122},
                                     {"fix20260210", userData_fix::Fix_20260210},
                                     {"fix20260215", userData_fix::Fix_20260215},
                                     {"fix20260306-3", userData_fix::Fix_20260306}}};

}  // namespace

engine::Task<> userData_fix::Fix() {
    // Collects the saves that single repairs ask for. It lives to the end of the coroutine, so
    // nothing may be awaited in here.
    SaveBatch batch;
    if (isFixed) {
        for (const Repair& repair : repairs) repair.SetDone();
        co_return;
    }
    for (const Repair& repair : repairs) {
        if (repair.IsDone()) continue;
        try {
            // The flag is set only after the repair has returned. What a failing one changed
            // before it threw is saved all the same, so a repair must cope with a second run over
            // half-changed data.
            repair.run();
            repair.SetDone();
        } catch (...) {
            // Its flag stays open: the next start tries again, and the others do their work today.
            engine::Errors::Report(std::string("repair ") + repair.flag, std::current_exception());
        }
    }
    // Some repairs, such as Fix_20251204, change the maps directly without asking for a save
    // themselves.
    userData::SaveAll();
    isFixed = true;
}

void userData_fix::Fix_20251022() {
    Items* towers = owned("unit");
    if (!towers) return;
    // In the old form a tower stood under its table id; in the new one these are other towers' own ids.
    const auto oldTower = [&](int towerId) {
        Record* tower = towers->Find(towerId);
        return tower && tower->Int("id", -1) == towerId ? tower : nullptr;
    };
    if (oldTower(18)) {
        towers->Erase(18);
        tool::tshow("fixed atisantower");
    }
    if (Record* lifeCrystal = oldTower(2)) {
        lifeCrystal->Set("cool_produce", json_unit::cool_produce(2));
        tool::tshow("fixed lifecrystal");
    }
    if (Record* iceArrow = oldTower(3)) {
        iceArrow->Set("ice", json_unit::ice(3));
        tool::tshow("fixed arrow ice");
    }
}

void userData_fix::Fix_20251109() {
    // Six towers are one more than a deck's five slots; with five or fewer, only a part or an
    // artifact counts.
    const bool hasDeck =
        userData::Get_towerUniqueIdsAll_inMyItems().size() > 5 || ownsSome("part") || ownsSome("artifact");
    // Only ever opens: a stat above 0 keeps its value, and a condition that isn't met closes
    // nothing.
    const auto unlock = [](const char* stat, bool isOpen) {
        if (isOpen && isUnset(stat)) userData::SetValue(stat, 1);
    };
    unlock("unlock_deck", hasDeck);
    unlock("unlock_inventory", userData::Get_cleared_stage_id("tiny") >= 1);
    unlock("unlock_lifestone", ownsSome("magicstone"));
    unlock("unlock_enhance", userData::Get_player_levelId() >= 2);
}

void userData_fix::Fix_20251204() {
    auto& stamps = userData::data_timeStamps;
    for (auto stamp = stamps.begin(); stamp != stamps.end();) {
        // As yyyyMMddHHmmss this is midnight on the first day of the year 1, a date that was never
        // set.
        if (stamp->second == "00010101000000") {
            tool::tshow("delete key : " + stamp->first);
            // Erase gives the next position, so only the other branch steps on; stepping here too
            // would skip a stamp.
            stamp = stamps.Erase(stamp);
        } else {
            ++stamp;
        }
    }
}

void userData_fix::Fix_20251213() {
    // With either of these tutorials complete, the player's own choice of filters is left alone.
    if (userData::isTutorial_complete(100) || userData::isTutorial_complete(110)) return;
    switchFiltersOn("sortings_artifact_", false, true);
    switchFiltersOn("sortings_magicstone_", true, true);
    switchFiltersOn("sortings_part_", false, true);
    switchFiltersOn("sortings_tower_", false, false);
}

void userData_fix::Fix_20260120() {
    if (owned("magicstone")) {
        for (const int stone : userData::getEquippedMagicstoneUniqueIds()) {
            if (!userData::HasMagicstone(stone))
                userData::SetEmpty_bySlotKey(userData::Get_slotKey_byUniqueId(stone));
        }
    }
    if (!userData::data_decks.Contains("part") || !owned("part")) return;
    // A copy, so emptying slots in the loop doesn't change the list being walked through. Negative
    // entries are slots that are empty already.
    const userData::Ids deck = userData::Get_partUniqueIds_currentDeck();
    for (size_t slot = 0; slot < deck.size(); ++slot) {
        if (deck[slot] < 0 || userData::HasPart(deck[slot])) continue;
        userData::Set_partUniqueId_currentDeck(static_cast<int>(slot), -1);
        tool::tshow("--- slot empty ; " + tool::StrN(static_cast<int>(slot)));
    }
}

// Ids come first, then the waiting items, then the decks: firstTowers has to see the final ids,
// and decks filled earlier would point to ids that are gone. All existing unit decks get the same
// towers, while artifact decks are emptied.
void userData_fix::Fix_20260122() {
    giveOwnIds("unit");
    takeFromTemporary("unit");
    giveOwnIds("lifetower");
    giveOwnIds("artifact");
    takeFromTemporary("artifact");
    resetDecks("unit", firstTowers());
    resetDecks("artifact", userData::Ids(5, -1));
}

void userData_fix::Fix_20260210() {
    const Items* lifeTowers = owned("lifetower");
    // One unknown life tower is enough to replace the whole set, and so is a missing category. An
    // empty one passes, as all_of is true for no entries.
    if (lifeTowers && std::all_of(lifeTowers->begin(), lifeTowers->end(),
                                  [](const auto& entry) { return isKnownLifeTower(entry.second); })) {
        return;
    }
    userData::data_myItems.Erase("lifetower");
    userData::data_myItems.Set("lifetower", userData::Get_new_myLifeTowers());
    userData::Save_items();
}

void userData_fix::Fix_20260215() {
    for (const char* type : {"part", "unit", "artifact"}) {
        if (userData::selected_deckId(type) != 0) userData::Set_selected_deck_id(type, 0);
    }
}

void userData_fix::Fix_20260306() {
    separateLifeTowerIds();
    addMissingBugCount();
}

}  // namespace orvanthal
