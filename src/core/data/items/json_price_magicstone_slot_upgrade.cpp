/*
 * Turns the sheet's rows into a price table keyed by the text of the level. The getters take a
 * number and look up its decimal form, so level 3 is found under "3" and not under "03".
 */
#include "data/items/json_price_magicstone_slot_upgrade.h"

#include "data/reading/Cells.h"

namespace orvanthal {

void json_price_magicstone_slot_upgrade::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id"})) {
        const SlotUpgradePriceRow row{cells.Whole("element", 0), cells.Whole("magicscroll", 0)};
        if (!data.Add(cells.Text("id"), row)) {
            cells.RefuseRepeated("! ERROR. duplicated ui id : ", cells.Text("id"));
        }
    }
}

int json_price_magicstone_slot_upgrade::price_element(int level_id) {
    return data.At(std::to_string(level_id)).element;
}

int json_price_magicstone_slot_upgrade::price_magicscroll(int level_id) {
    return data.At(std::to_string(level_id)).magicscroll;
}

}  // namespace orvanthal
