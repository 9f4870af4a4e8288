#include "lobby/items/ItemList.h"

#include <algorithm>
#include <string>

#include "app/config/config_limit.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "platform/scene/Node.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// A hint to tidy up: nothing is refused beyond it.
int shownLimit(std::string_view category) {
    if (category == "part") return config_limit::LIMIT_AMOUNT_OF_PART;
    if (category == "artifact") return config_limit::LIMIT_AMOUNT_OF_ARTIFACT;
    return category == "magicstone" ? config_limit::LIMIT_AMOUNT_OF_MAGICSTONE
                                    : config_limit::LIMIT_AMOUNT_OF_TOWER;
}

}  // namespace

std::vector<int> ItemList::ByGrade(std::string_view category,
                                   const std::function<bool(const Record&)>& passes) {
    const userData::Items* owned = userData::data_myItems.Find(category);
    if (!owned) return {};
    struct Listed {
        int uniqueId;
        int grade;
    };
    std::vector<Listed> listed;
    for (const auto& [uniqueId, item] : *owned) {
        if (passes(item)) listed.push_back({uniqueId, item.Int("grade_id", -1)});
    }
    std::ranges::stable_sort(listed, std::greater{}, &Listed::grade);
    std::vector<int> uniqueIds(listed.size());
    std::ranges::transform(listed, uniqueIds.begin(), &Listed::uniqueId);
    return uniqueIds;
}

void ItemList::ShowCount(engine::Node& count, std::string_view category, int owned, int listed,
                         bool isFiltering) {
    const int limit = shownLimit(category);
    const std::string all = tool::StrN(owned);
    const std::string line = isFiltering
                                 ? json::strUI(text::shown) + separators::Colon() +
                                       tool::Set_white(tool::StrN(listed)) + separators::InBrackets(all)
                                 : json::strUI(text::owned) + separators::Colon() +
                                       (owned >= limit ? tool::Set_red(all) : tool::Set_yellow(all));
    count.Get<engine::Text>("t").SetText(line + " / " + tool::StrN(limit));
    count.Get<engine::Text>("btn_filter/t_filter").SetText(json::strUI(text::listFilter));
    count.Get("btn_filter/check/icon").SetActive(isFiltering);
}

}  // namespace orvanthal
