#include "player/persistence/userData_collection.h"

#include "player/persistence/prefs.h"

namespace orvanthal {

void userData_collection::Add(std::string_view category, int id) { data()[category].Set(id, 1); }
void userData_collection::Set_rewarded(std::string_view category, int id) { data()[category].Set(id, 0); }

bool userData_collection::isCompleted(std::string_view category, int id) {
    const auto* entries = data().Find(category);
    return entries && entries->Contains(id);
}

bool userData_collection::isRewarded(std::string_view category, int id) {
    return isCompleted(category, id) && data().At(category).At(id) <= 0;
}

void userData_collection::Load() {
    if (auto stored = prefs::Get_data<userData::Collection>("data_collection")) data() = std::move(*stored);
}

void userData_collection::Save() { prefs::Set_data("data_collection", "dic_string_dic_int_int", data()); }

}  // namespace orvanthal
