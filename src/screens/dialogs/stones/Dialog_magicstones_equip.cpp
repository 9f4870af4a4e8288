/*
 * Decides whether a stone may go into its element's slot, and puts it there. Set_equip makes all
 * the checks and picks the place, with Check_existSameStone looking for a stone of the same kind;
 * Process_equip then writes, saves and plays the effect without checking again.
 */
#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "data/items/json_magicstone.h"
#include "data/json.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "lobby/lifestone/Lobby_lifestone.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Node.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Returns false so that Set_equip can tell the reason and leave in one statement.
bool refuseStone(const std::string& why) {
    Toast::Show(why, "negative");
    return false;
}

}  // namespace

bool Dialog_magicstones::Set_equip(int unique_id) {
    const int stone_id = userData::GetMagicstoneId_byUniqueId(unique_id);
    // An unknown stone, or below an element without a slot, ends in false without a message.
    if (!json_magicstone::data.Contains(stone_id)) return false;
    const int slot =
        Lobby_lifestone_magicstone::Get_slotId_ofAttributeType(json_magicstone::attribute(stone_id));
    if (slot < 0) return false;
    if (userData::IsEquippedMagicstoneUniqueId(unique_id))
        return refuseStone(json::strUI(text::stoneAlreadyInSlot));

    const SameStone same = Check_existSameStone(slot, stone_id);
    // Only a higher grade replaces a stone of the same kind: 3 takes the place of 2, but another 2
    // is refused.
    if (same.found && userData::Get_gradeId("magicstone", unique_id) <= same.grade)
        return refuseStone(
            Filled(json::strUI(text::sameAlreadyEquipped), {{"{name}", json::strUI(text::magicStone)}}));
    // A replaced stone gives up its own place, so this works even when the slot is full.
    const int place = same.found ? same.stone_slot : userData::GetEmptyMagicstoneSlotId_byTowerSlot(slot);
    if (place < 0) return refuseStone(json::strUI(text::allSlotsFull));
    Process_equip(unique_id, slot, SlotKey(slot, place));
    return true;
}

Dialog_magicstones::SameStone Dialog_magicstones::Check_existSameStone(int tower_slot_id,
                                                                       int stone_id_current) {
    int place = 0;
    for (const int uniqueId : userData::GetMagicstoneUniqueIdsAll_byTowerSlot(tower_slot_id)) {
        if (uniqueId >= 0 && userData::GetMagicstoneId_byUniqueId(uniqueId) == stone_id_current)
            return {true, place, userData::Get_gradeId("magicstone", uniqueId)};
        // Empty places count too, so the number stays the position in the list: for -1, 7 a match
        // on 7 gives place 1.
        ++place;
    }
    return {};
}

void Dialog_magicstones::Process_equip(int unique_id, int slot_id, const std::string& slot_key) {
    userData::SetMagicstoneUniqueId_toSlotKey(unique_id, slot_key);
    userData::Save_process();
    Lobby_lifestone::trLayout_magicstone()
        .Get<engine::Animator>("slot/" + tool::StrN(slot_id))
        .Play("equip", true);
    Sound::Playsfx("upgrade");
}

}  // namespace orvanthal
