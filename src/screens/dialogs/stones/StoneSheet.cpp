#include "dialogs/stones/StoneSheet.h"

#include "app/tool/tool.h"
#include "dialogs/items/ItemSheet.h"
#include "dialogs/items/ItemWords.h"
#include "platform/scene/Node.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

int stoneIdOf(int uniqueId) { return userData::GetMagicstoneId_byUniqueId(uniqueId); }
int gradeOfStone(int uniqueId) { return userData::Get_gradeId("magicstone", uniqueId); }

// Only the two highest grades bring one.
std::string skillOfStone(int uniqueId) {
    return ItemWords::SkillOfGrade("magicstone", stoneIdOf(uniqueId), gradeOfStone(uniqueId));
}

std::string withLineBelow(const std::string& words, const std::string& line) {
    return line.empty() ? words : words + "\n" + line;
}

}  // namespace

void StoneSheet::ShowSlot(engine::Node& cards, int tower_slot_id, std::string (*wordsOf)(int)) {
    int place = 0;
    for (const int uniqueId : userData::GetMagicstoneUniqueIdsAll_byTowerSlot(tower_slot_id))
        ItemSheet::ShowSlot(cards.Get("slot_" + tool::StrN(place++)), "magicstone", uniqueId, "t_stat",
                            wordsOf);
}

std::string StoneSheet::GradeBonus(int uniqueId) {
    const int id = stoneIdOf(uniqueId);
    const std::string upgrades = ItemWords::Upgrades("magicstone", id, gradeOfStone(uniqueId));
    return withLineBelow(ItemWords::ForTargets("magicstone", id, upgrades), skillOfStone(uniqueId));
}

std::string StoneSheet::Card(int uniqueId) {
    return ItemWords::Card("magicstone", stoneIdOf(uniqueId),
                           withLineBelow(ItemWords::Bonuses("magicstone", uniqueId), skillOfStone(uniqueId)));
}

std::string StoneSheet::CardWithTargets(int uniqueId) {
    const int id = stoneIdOf(uniqueId);
    std::string effect = ItemWords::ForTargets("magicstone", id, ItemWords::Bonuses("magicstone", uniqueId),
                                               ItemWords::Manner::KeepingPlus);
    ItemWords::Append(effect, skillOfStone(uniqueId));
    return ItemWords::Card("magicstone", id, effect);
}

}  // namespace orvanthal
