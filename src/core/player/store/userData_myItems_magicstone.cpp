/*
 * Tracks which magic stone sits in which slot of the life stone. The records of owned stones are
 * in userData::data_myItems, while each filled slot is an entry in data_player_stats that holds
 * the stone's unique id. Finding the slot of a stone means walking through the slots, as nothing
 * maps stones back to them. The two stores are changed separately, so removing a stone from the
 * inventory leaves its slot entry alone.
 */
#include "player/store/userData_myItems_magicstone.h"

#include <algorithm>
#include <stdexcept>

#include "data/items/json_magicstone.h"
#include "player/keys_class.h"
#include "player/store/userData_myItems.h"
#include "player/store/userData_playerStats.h"

namespace orvanthal {
namespace {

// The position in this list is the tower slot number, so a new order would give stones already set
// a different attribute.
constexpr auto& slot_attributeTypes = keys_class::attributeTypes;
constexpr int stoneSlots = 5;

std::string slotKeyOf(int towerSlot, int stoneSlot) {
    return std::to_string(towerSlot) + "_" + std::to_string(stoneSlot);
}

// Slot key "2_4" is stored under "LIFE_TOWER_SLOT_2_4".
std::string statOf(std::string_view slotKey) { return "LIFE_TOWER_SLOT_" + std::string(slotKey); }

}  // namespace

void userData_myItems_magicstone::RemoveMagicstoneUniqueId_inInventory(int uniqueId) {
    userData_myItems::Remove(uniqueId, "magicstone");
}

int userData_myItems_magicstone::GetMagicstoneId_byUniqueId(int uniqueId) {
    const userData::Items* stones = userData::data_myItems.Find("magicstone");
    const Record* stone = stones ? stones->Find(uniqueId) : nullptr;
    return stone ? stone->Int("id", -1) : -1;
}

userData::Ids userData_myItems_magicstone::getMagicstoneUniqueIds_inMyItems() {
    return userData_myItems::magicstoneIdsAll();
}

int userData_myItems_magicstone::GetMagicstoneUniqueId_bySlotKey(std::string_view slotKey) {
    const int* stone = userData::data_player_stats.Find(statOf(slotKey));
    return stone ? *stone : -1;
}

// Does not look for the stone in other slots. To move a stone, empty its old slot too, or
// Get_slotKey_byUniqueId may still find it there.
void userData_myItems_magicstone::SetMagicstoneUniqueId_toSlotKey(int uniqueId, std::string_view slotKey) {
    userData::data_player_stats.Set(statOf(slotKey), uniqueId);
}

// Erases the entry instead of storing -1; the getters read both as empty.
void userData_myItems_magicstone::SetEmpty_bySlotKey(std::string_view slotKey) {
    userData::data_player_stats.Erase(statOf(slotKey));
}

bool userData_myItems_magicstone::IsStone_inSlotKey(std::string_view slotKey) {
    return GetMagicstoneUniqueId_bySlotKey(slotKey) >= 0;
}

// Positions in the result are not slot numbers: -1, 8, -1, 9, -1 becomes 8, 9.
userData::Ids userData_myItems_magicstone::GetMagicstoneUniqueIds_byTowerSlot(int towerSlot) {
    userData::Ids stones = GetMagicstoneUniqueIdsAll_byTowerSlot(towerSlot);
    std::erase_if(stones, [](int stone) { return stone < 0; });
    return stones;
}

userData::Ids userData_myItems_magicstone::GetMagicstoneUniqueIdsAll_byTowerSlot(int towerSlot) {
    userData::Ids stones;
    for (int slot = 0; slot < stoneSlots; ++slot) {
        stones.push_back(GetMagicstoneUniqueId_bySlotKey(slotKeyOf(towerSlot, slot)));
    }
    return stones;
}

// Takes the lowest empty slot: 8, -1, 9, -1, -1 gives 1.
int userData_myItems_magicstone::GetEmptyMagicstoneSlotId_byTowerSlot(int towerSlot) {
    const userData::Ids stones = GetMagicstoneUniqueIdsAll_byTowerSlot(towerSlot);
    const auto empty = std::find_if(stones.begin(), stones.end(), [](int stone) { return stone < 0; });
    return empty == stones.end() ? -1 : static_cast<int>(empty - stones.begin());
}

userData::Ids userData_myItems_magicstone::getEquippedMagicstoneUniqueIds() {
    userData::Ids all;
    for (size_t slot = 0; slot < slot_attributeTypes.size(); ++slot) {
        const userData::Ids stones = GetMagicstoneUniqueIds_byTowerSlot(static_cast<int>(slot));
        all.insert(all.end(), stones.begin(), stones.end());
    }
    return all;
}

// The check for a negative id matters because a slot may hold a stored -1, which would otherwise
// match.
bool userData_myItems_magicstone::IsEquippedMagicstoneUniqueId(int uniqueId) {
    return uniqueId >= 0 && !Get_slotKey_byUniqueId(uniqueId).empty();
}

std::string userData_myItems_magicstone::Get_slotKey_byUniqueId(int uniqueId) {
    for (size_t towerSlot = 0; towerSlot < slot_attributeTypes.size(); ++towerSlot) {
        for (int stoneSlot = 0; stoneSlot < stoneSlots; ++stoneSlot) {
            const std::string slotKey = slotKeyOf(static_cast<int>(towerSlot), stoneSlot);
            // Reads the entry directly, as the getter's -1 for a missing entry could be mistaken
            // for a match.
            const int* stone = userData::data_player_stats.Find(statOf(slotKey));
            if (stone && *stone == uniqueId) return slotKey;
        }
    }
    return "";
}

// The attribute's position in the list gives the tower slot. An attribute that is not listed
// throws, so it can't be confused with a slot that has no stones.
userData::Ids userData_myItems_magicstone::GetEquippedMagicstoneUniqueIds_byAttribute(
    std::string_view attribute) {
    const auto slot = std::find(slot_attributeTypes.begin(), slot_attributeTypes.end(), attribute);
    if (slot == slot_attributeTypes.end()) {
        throw std::invalid_argument("the life stone has no slot for \"" + std::string(attribute) + "\"");
    }
    return GetMagicstoneUniqueIds_byTowerSlot(static_cast<int>(slot - slot_attributeTypes.begin()));
}

userData::Ids userData_myItems_magicstone::GetNotEquippedMagicstoneUniqueIds_byAttribute(
    std::string_view attribute) {
    userData::Ids stones = getMagicstoneUniqueIds_inMyItems();
    // Starts from all owned stones and drops those set in any slot, then those of another
    // attribute. The attribute is looked up only for stones that are not equipped.
    std::erase_if(stones, [&](int stone) {
        return IsEquippedMagicstoneUniqueId(stone) ||
               json_magicstone::attribute(GetMagicstoneId_byUniqueId(stone)) != attribute;
    });
    return stones;
}

int userData_myItems_magicstone::GetLevelId_lifetowerSlot(int towerSlot) {
    return userData_playerStats::GetLevelId_lifetowerSlot(towerSlot);
}

void userData_myItems_magicstone::SetLevelId_lifetowerSlot(int towerSlot, int level) {
    userData_playerStats::SetLevelId_lifetowerSlot(towerSlot, level);
}

}  // namespace orvanthal
