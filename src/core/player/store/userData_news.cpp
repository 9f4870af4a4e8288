#include "player/store/userData_news.h"

#include "player/persistence/prefs.h"

namespace orvanthal {

void userData_news::Init() { data.Clear(); }
void userData_news::Load() {
    data = prefs::Get_data<engine::IdMap<int>>("data_news").value_or(engine::IdMap<int>{});
}
void userData_news::Save() { prefs::Set_data("data_news", "dic_int_int", data); }

void userData_news::Reset() {
    prefs::Del("data_news");
    data.Clear();
}

}  // namespace orvanthal
