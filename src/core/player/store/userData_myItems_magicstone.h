#pragma once

#include "player/store/userData.h"

namespace orvanthal {

// Magic stones: the owned ones, and those set into the life stone. It has six tower slots (0 to 5), each with
// an attribute and five stone slots; a slot key names both ("2_4"). Changes queue no save.
class userData_myItems_magicstone {
public:
    static int GetMagicstoneId_byUniqueId(int uniqueId);  // -1 when missing

    static int GetMagicstoneUniqueId_bySlotKey(std::string_view slotKey);  // -1: empty
    static void SetMagicstoneUniqueId_toSlotKey(int uniqueId, std::string_view slotKey);
    static void SetEmpty_bySlotKey(std::string_view slotKey);
    static bool IsStone_inSlotKey(std::string_view slotKey);
    static userData::Ids GetMagicstoneUniqueIds_byTowerSlot(int towerSlot);     // the filled slots
    static userData::Ids GetMagicstoneUniqueIdsAll_byTowerSlot(int towerSlot);  // all five, -1 for empty
    static int GetEmptyMagicstoneSlotId_byTowerSlot(int towerSlot);             // -1: all are filled
    static userData::Ids getEquippedMagicstoneUniqueIds();
    static bool IsEquippedMagicstoneUniqueId(int uniqueId);
    static std::string Get_slotKey_byUniqueId(int uniqueId);  // "": in none
    static int GetLevelId_lifetowerSlot(int towerSlot);
    static void SetLevelId_lifetowerSlot(int towerSlot, int level);  // queues a save

    // --- Nothing in the game calls these. ---
    static void RemoveMagicstoneUniqueId_inInventory(int uniqueId);
    static userData::Ids getMagicstoneUniqueIds_inMyItems();
    static userData::Ids GetEquippedMagicstoneUniqueIds_byAttribute(std::string_view attribute);
    static userData::Ids GetNotEquippedMagicstoneUniqueIds_byAttribute(std::string_view attribute);
};

}  // namespace orvanthal
