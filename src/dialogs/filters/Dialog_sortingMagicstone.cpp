#include "dialogs/filters/Dialog_sortingMagicstone.h"

#include "data/items/json_magicstone.h"

namespace orvanthal {

bool Dialog_sortingMagicstone::Passes(const Record& item) {
    const int id = item.Int("id", -1);
    return json_magicstone::data.Contains(id) &&
           filter.Passes(item.Int("grade_id", -1), json_magicstone::target_tower_keys(id)) &&
           filter.selected_attributes.Contains(json_magicstone::attribute(id));
}

void Dialog_sortingMagicstone::Show() {}
void Dialog_sortingMagicstone::Hide() {}
bool Dialog_sortingMagicstone::isShow() { return false; }

}  // namespace orvanthal
