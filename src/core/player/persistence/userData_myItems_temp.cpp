#include "player/persistence/userData_myItems_temp.h"

namespace orvanthal {
namespace {

int property(std::string_view category, int uniqueId, std::string_view name) {
    const Record* item = userData_myItems_temp::Get_itemStats(category, uniqueId);
    return item ? item->Int(name, -1) : -1;
}

}  // namespace

std::vector<std::string> userData_myItems_temp::Get_categories() {
    std::vector<std::string> categories;
    for (const auto& entry : userData::data_myItems_temp) categories.push_back(entry.first);
    return categories;
}

userData::Ids userData_myItems_temp::Get_uniqueIds(std::string_view category) {
    userData::Ids ids;
    if (const userData::Items* items = userData::data_myItems_temp.Find(category)) {
        for (const auto& item : *items) ids.push_back(item.first);
    }
    return ids;
}

int userData_myItems_temp::Get_itemId(std::string_view category, int uniqueId) {
    return property(category, uniqueId, "id");
}
int userData_myItems_temp::Get_gradeId_myTempItem(std::string_view category, int uniqueId) {
    return property(category, uniqueId, "grade_id");
}
int userData_myItems_temp::Get_levelId_myTempItem(std::string_view category, int uniqueId) {
    return property(category, uniqueId, "level_id");
}

Record* userData_myItems_temp::Get_itemStats(std::string_view category, int uniqueId) {
    userData::Items* items = userData::data_myItems_temp.Find(category);
    return items ? items->Find(uniqueId) : nullptr;
}

engine::IdMap<Record*> userData_myItems_temp::Get_itemStats_all() {
    engine::IdMap<Record*> all;
    for (auto& category : userData::data_myItems_temp) {
        for (auto& [uniqueId, item] : category.second) all.Set(uniqueId, &item);
    }
    return all;
}

void userData_myItems_temp::Add(std::string_view category, int uniqueId, const Record& stats) {
    userData::data_myItems_temp[category].Set(uniqueId, stats);
}

void userData_myItems_temp::Remove(int uniqueId, std::string_view category) {
    for (auto& [name, items] : userData::data_myItems_temp) {
        if ((category.empty() || category == name) && items.Erase(uniqueId)) return;
    }
}

}  // namespace orvanthal
