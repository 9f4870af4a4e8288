#include "player/persistence/UniqueIds.h"

#include "player/store/userData.h"

namespace orvanthal {

PerPlayer<std::set<int>> UniqueIds::usingIds_item;
PerBattle<std::set<int>> UniqueIds::ids;

void UniqueIds::Pre() {
    for (const auto* inventory : {&userData::data_myItems, &userData::data_myItems_temp}) {
        for (const auto& [category, items] : *inventory) {
            for (const auto& item : items) usingIds_item.insert(item.first);
        }
    }
}

int UniqueIds::newItemId() {
    int id = 0;
    for (const int used : usingIds_item) {  // in ascending order
        if (used < 0) continue;
        if (used != id) break;
        ++id;
    }
    usingIds_item.insert(id);
    return id;
}

int UniqueIds::newId() {
    ids.insert(++last_id_instance);
    return last_id_instance;
}

void UniqueIds::Reset_ids() {
    last_id_instance = 0;
    ids.clear();
}

}  // namespace orvanthal
