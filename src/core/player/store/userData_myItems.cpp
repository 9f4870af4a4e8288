/*
 * Keeps owned items in userData::data_myItems, where each category has its own list of records
 * under unique ids. Adding creates the category's list when needed, while removing and Get_partId
 * accept a missing one. Control runs both ways: userData forwards its adding and part calls to
 * this class, and the id lists here come from userData.
 */
#include "player/store/userData_myItems.h"

#include "platform/base/Log.h"

namespace orvanthal {

void userData_myItems::Add(std::string_view category, int uniqueId, const Record& record) {
    userData::Items& items = userData::data_myItems[category];
    // A duplicate is logged but not refused; the record still goes on to Set.
    if (items.Contains(uniqueId)) engine::Log::Error("duplicated unique id " + std::to_string(uniqueId));
    items.Set(uniqueId, record);
}

void userData_myItems::Remove(int uniqueId, std::string_view category) {
    if (userData::Items* items = userData::data_myItems.Find(category)) items->Erase(uniqueId);
}

int userData_myItems::Get_partId(int uniqueId) {
    const userData::Items* parts = userData::data_myItems.Find("part");
    const Record* part = parts ? parts->Find(uniqueId) : nullptr;
    return part ? part->Int("id", -1) : -1;
}

userData::Ids userData_myItems::towerUniqueIdsAll() { return userData::Get_uniqueIdsAll_inInventory("unit"); }
userData::Ids userData_myItems::artifactIdsAll() {
    return userData::Get_uniqueIdsAll_inInventory("artifact");
}
userData::Ids userData_myItems::partIdsAll() { return userData::Get_uniqueIdsAll_inInventory("part"); }
userData::Ids userData_myItems::magicstoneIdsAll() {
    return userData::Get_uniqueIdsAll_inInventory("magicstone");
}

engine::OrderedMap<int> userData_myItems::Get_parts(std::string_view category, int uniqueId) {
    const Record& item = userData::data_myItems.At(category).At(uniqueId);
    engine::OrderedMap<int> parts;
    // All five keys are filled in: an item with only "part_slot_2" gives -1 for the other four.
    for (int slot = 0; slot < 5; ++slot) {
        const std::string key = "part_slot_" + std::to_string(slot);
        parts.Set(key, item.Int(key, -1));
    }
    return parts;
}

}  // namespace orvanthal
