/*
 * Loads news rows and splits their reward codes into a type and a value. Unlike the other text
 * tables here, it takes the whole Json file and picks the "news" sheet itself.
 */
#include "data/texts/json_news.h"

#include "app/tool/tool.h"
#include "data/reading/Cells.h"
#include "data/reading/pieces.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// A language without a text of its own shows the English one.
std::string description(const Cells& cells, const std::string& language) {
    return cells.Text(cells.Has("desc_" + language) ? "desc_" + language : "desc_en");
}

}  // namespace

void json_news::Load(const engine::Json& file) {
    for (const Cells& cells : Sheet("news", file).RowsWith({"use"})) {
        const int id = cells.Whole("id", 0);
        NewsRow* row = data.Add(id);
        if (!row) {
            // A repeated id costs only its own row: the first one stays and loading goes on.
            cells.LogRepeated("<color=orange>ERROR. duplicated news id : ", id);
            continue;
        }
        row->english = description(cells, "en");
        row->korean = description(cells, "kr");
        row->chinese = description(cells, "cn");
        row->japanese = description(cells, "jp");
        row->reward = cells.Text("reward");
    }
    // Also reached when the sheet has rows but none of them passed the "use" filter.
    if (data.empty()) tool::tshow("<color=orange>:: error. json map</color>");
}

const std::string& json_news::desc(int id) {
    const NewsRow& row = data.At(id);
    const std::string language = userData::language();
    if (language == "en") return row.english;
    if (language == "kr") return row.korean;
    if (language == "tw") return row.chinese;
    if (language == "jp") return row.japanese;
    // There is no English fallback at this point: a code outside the four above, such as "de",
    // throws.
    throw MissingKey("news languages", language);
}

std::string json_news::reward_type(int id) {
    const std::string& reward = data.At(id).reward;
    // "gem_100" gives "gem". Without a reward the answer is the word "null", not an empty text.
    return reward.empty() ? "null" : pieces(reward, '_').front();
}

std::string json_news::reward_value(int id) {
    const std::vector<std::string> parts = pieces(data.At(id).reward, '_');
    // "gem_100" gives "100". An empty reward is one empty piece, so it ends as "null" too.
    return parts.size() < 2 ? "null" : parts[1];
}

int json_news::count() { return static_cast<int>(data.size()); }

}  // namespace orvanthal
