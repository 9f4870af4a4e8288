#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "player/store/Record.h"

namespace orvanthal {

// What the player has chosen to see of one list of items, and whether the list goes by it. Each chosen key is
// kept as the player value 1 under a prefix; grades, attributes, towers and "all" share these names.
class ItemFilter {
public:
    using Selection = engine::OrderedMap<int>;  // a key that is there is chosen
    using Keys = std::vector<std::string>;

    // `list` is its name in the player's values: "tower", "part", "artifact" or "magicstone".
    ItemFilter(const std::string& list, Keys attributes = {})
        : attribute_names(std::move(attributes)),
          prefix("sortings_" + list + "_"),
          onOff("isfilter_" + list) {}

    void Load();
    void Store() const;

    bool IsOn() const;
    void Switch(bool isOn) const;

    // Whether the grade is chosen, and one of the towers. An item without a grade never passes.
    bool Passes(int gradeId, std::span<const std::string> towerKeys) const;
    // The same for an item that helps towers. `Rows` is the table of its category.
    template <class Rows>
    bool Passes(const Record& item) const {
        const int id = item.Int("id", -1);
        return Rows::data.Contains(id) && Passes(item.Int("grade_id", -1), Rows::target_tower_keys(id));
    }

    // Those of the tower table, and last "all", which stands for the items that serve every tower.
    static Keys TowerKeys();

    const Keys attribute_names;
    Selection selected_grades;
    Selection selected_attributes;
    Selection selected_tower_keys;

private:
    Selection Stored(const Keys& keys) const;
    void Store(const Keys& keys, const Selection& selection) const;

    std::string prefix;
    std::string onOff;
};

}  // namespace orvanthal
