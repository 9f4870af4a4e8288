/*
 * Answers what a unit gains by its grade, by its level and in its upgrade slots. Grades and levels
 * hold keys, which json_unit_upgrade turns into an id and then into a stat and an amount. Slots
 * are read from the unit's row by position, and the key, price and maximum of a slot share the
 * range check in findSlot.
 */
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"

namespace orvanthal {

const std::string& json_unit::Get_skillKey(int id, int grade_id) { return data.At(id).grade.At(grade_id); }
const std::string& json_unit::Get_skillKey_level(int id) { return data.At(id).upgrade_level; }

int json_unit::upgrade_id_by_grade(int id, int grade_id) {
    return json_unit_upgrade::Get_id(Get_skillKey(id, grade_id));
}

int json_unit::upgrade_id_by_level(int id) { return json_unit_upgrade::Get_id(Get_skillKey_level(id)); }

const std::string& json_unit::level_reward_type(int id) {
    return json_unit_upgrade::Get_upgradeKey(upgrade_id_by_level(id));
}

float json_unit::level_reward_amount(int id) {
    return json_unit_upgrade::upgrade_amount(upgrade_id_by_level(id));
}

namespace {

// Null means an unknown unit or a slot out of range: with three slots, 0 to 2 are accepted.
// std::ssize is signed, which keeps the comparison with an int signed too.
const UnitUpgradeSlot* findSlot(int id, int slot) {
    const UnitRow* row = json_unit::data.Find(id);
    return row && slot >= 0 && slot < std::ssize(row->upgrade) ? &row->upgrade[slot] : nullptr;
}

}  // namespace

const std::string& json_unit::getUpgradeKeyIngame(int id, int slot) {
    const UnitUpgradeSlot* found = findSlot(id, slot);
    return found ? found->key : nothing;
}

int json_unit::getUpgradePriceIngame(int id, int slot) {
    const UnitUpgradeSlot* found = findSlot(id, slot);
    return found ? found->price : 10;
}

int json_unit::Get_upgradeMax(int id, int slot) {
    if (const UnitUpgradeSlot* found = findSlot(id, slot)) return found->max;
    // The error carries the number that was not found: the slot if the unit exists, otherwise the
    // unit's id.
    throw MissingKey("unit", data.Contains(id) ? slot : id);
}

int json_unit::GetCardSlotId_byUpgradeKey(int id, std::string_view upgrade_key) {
    const auto& slots = data.At(id).upgrade;
    // The first match wins if two slots hold the same key.
    for (int slot = 0; slot < std::ssize(slots); ++slot) {
        if (slots[slot].key == upgrade_key) return slot;
    }
    return -1;
}

std::vector<UpgradeCard> json_unit::getIngame_upgradeCards(int id) {
    std::vector<UpgradeCard> cards;
    for (const UnitUpgradeSlot& slot : data.At(id).upgrade) {
        // An empty slot still gets a blank card, so a card's position equals its slot number: keys
        // "a", "", "b" give three cards, with "b" at 2.
        cards.push_back(slot.key.empty() ? UpgradeCard{}
                                         : UpgradeCard{json_unit_upgrade::Get_id(slot.key), slot.key,
                                                       slot.price, slot.max, slot.target, 0});
    }
    return cards;
}

}  // namespace orvanthal
