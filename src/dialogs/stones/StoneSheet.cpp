/*
 * Writes the texts of the player's magic stones and fills slot cards with them. Each text starts
 * from an OwnedStone, which reads id, grade and stat amount by unique id, and is then joined from
 * stat, upgrades and skill. ShowSlot takes the text function as a pointer, so the caller picks the
 * wording.
 */
#include "dialogs/stones/StoneSheet.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "dialogs/items/ItemSheet.h"
#include "dialogs/items/ItemWords.h"
#include "platform/scene/Node.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Grades up to this one add an upgrade each; a higher one brings a skill of its own instead.
constexpr int lastUpgradeGrade = 4;

struct OwnedStone {
    explicit OwnedStone(int uniqueId)
        : id(userData::GetMagicstoneId_byUniqueId(uniqueId)),
          grade(userData::Get_gradeId("magicstone", uniqueId)),
          amount(userData::Get_item_stat("magicstone", uniqueId, "stat_amount")) {}

    // The grade is capped: a stone of grade 6 lists the upgrades up to 4 and gets its skill from
    // Skill(), while one of grade 3 lists those up to 3 and has no skill.
    std::string Upgrades() const {
        return ItemWords::Upgrades("magicstone", id, std::min(grade, lastUpgradeGrade));
    }

    std::string StatAndUpgrades() const {
        std::string list = ItemWords::Stat("magicstone", id, amount);
        ItemWords::Append(list, Upgrades());
        return list;
    }

    std::string Skill() const {
        return grade > lastUpgradeGrade ? ItemWords::SkillOfGrade("magicstone", id, grade) : "";
    }

    int id;
    int grade;
    float amount;
};

// An empty line adds no line break, so stones without a skill get no blank line at the end.
std::string withLineBelow(const std::string& words, const std::string& line) {
    return line.empty() ? words : words + "\n" + line;
}

}  // namespace

void StoneSheet::ShowSlot(engine::Node& cards, int tower_slot_id, std::string (*wordsOf)(int)) {
    int place = 0;
    // `place` counts the stones found, so three of them fill slot_0 to slot_2 and further cards
    // are left as they are.
    for (const int uniqueId : userData::GetMagicstoneUniqueIdsAll_byTowerSlot(tower_slot_id))
        ItemSheet::ShowSlot(cards.Get("slot_" + tool::StrN(place++)), "magicstone", uniqueId, "t_stat",
                            wordsOf);
}

std::string StoneSheet::GradeBonus(int uniqueId) {
    const OwnedStone stone(uniqueId);
    return withLineBelow(ItemWords::ForTargets("magicstone", stone.id, stone.Upgrades()), stone.Skill());
}

std::string StoneSheet::Card(int uniqueId) {
    const OwnedStone stone(uniqueId);
    return ItemWords::Card("magicstone", stone.id, withLineBelow(stone.StatAndUpgrades(), stone.Skill()));
}

std::string StoneSheet::CardWithTargets(int uniqueId) {
    const OwnedStone stone(uniqueId);
    std::string effect = ItemWords::ForTargets("magicstone", stone.id, stone.StatAndUpgrades(),
                                               ItemWords::Manner::KeepingPlus);
    // Added after ForTargets, so that the wording about targets covers the stat and upgrades but
    // not the skill.
    ItemWords::Append(effect, stone.Skill());
    return ItemWords::Card("magicstone", stone.id, effect);
}

}  // namespace orvanthal
