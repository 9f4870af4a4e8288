/*
 * Moves a filter between its selections in memory and the player's values, and decides what
 * passes. Passes looks only at memory, so before a Load nothing is chosen and nothing passes.
 */
#include "dialogs/filters/ItemFilter.h"

#include <algorithm>

#include "data/battle/json_unit.h"
#include "player/keys_class.h"
#include "player/persistence/SaveBatch.h"
#include "player/store/userData.h"

namespace orvanthal {

void ItemFilter::Load() {
    selected_grades = Stored(keys_class::grades);
    selected_attributes = Stored(attribute_names);
    selected_tower_keys = Stored(TowerKeys());
}

void ItemFilter::Store() const {
    const SaveBatch batch;
    Store(keys_class::grades, selected_grades);
    Store(attribute_names, selected_attributes);
    Store(TowerKeys(), selected_tower_keys);
    userData::Save_process();
}

// The switch goes straight to the player's values, apart from Load and Store.
bool ItemFilter::IsOn() const { return userData::GetValue(onOff) > 0; }
void ItemFilter::Switch(bool isOn) const { userData::SetValue(onOff, isOn); }

// The grade is checked before it serves as an index, so the -1 of a missing grade is refused. No
// chosen grade, no chosen tower or an empty span lets nothing pass.
bool ItemFilter::Passes(int gradeId, std::span<const std::string> towerKeys) const {
    if (gradeId < 0 || gradeId >= std::ssize(keys_class::grades)) return false;
    const auto isChosen = [this](const std::string& key) { return selected_tower_keys.Contains(key); };
    return selected_grades.Contains(keys_class::grades[static_cast<size_t>(gradeId)]) &&
           std::ranges::any_of(towerKeys, isChosen);
}

ItemFilter::Keys ItemFilter::TowerKeys() {
    Keys keys;
    for (const int id : json_unit::ids_unit) keys.push_back(json_unit::tower_key(id));
    keys.push_back("all");
    return keys;
}

ItemFilter::Selection ItemFilter::Stored(const Keys& keys) const {
    Selection selection;
    for (const std::string& key : keys) {
        if (userData::GetValue(prefix + key) > 0) selection.Set(key, 1);
    }
    return selection;
}

// A key that is no longer chosen has to be cleared, or its old 1 would bring it back at the next
// Load.
void ItemFilter::Store(const Keys& keys, const Selection& selection) const {
    for (const std::string& key : keys) {
        selection.Contains(key) ? userData::SetValue(prefix + key, 1) : userData::ClearValue(prefix + key);
    }
}

}  // namespace orvanthal
