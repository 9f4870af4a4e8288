#include "shop/shopLabels.h"

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "data/shop/json_shop.h"
#include "shop/Lobby_shop_tap.h"

namespace orvanthal {

std::vector<CodeParts> GoodsOf(int shopId) {
    std::vector<CodeParts> goods;
    for (const std::string& code : json_shop::raw_rewards(shopId)) {
        const size_t cut = code.rfind('_');
        goods.push_back({code.substr(0, cut), cut == std::string::npos ? "1" : code.substr(cut + 1)});
    }
    return goods;
}

std::string NameOfCell(int shopId) {
    const int grade = Lobby_shop_tap::Get_unitGrade(shopId);
    if (grade == 0) return json_shop::name(shopId);
    return Filled(json_shop::name(shopId), {{"{grade}", tool::GetGradeName(grade)}}) + " - " +
           json_unit::name(Lobby_shop_tap::selected_unit(grade));
}

std::string LeftOf(int left, int limit) { return Highlighted(left) + " / " + tool::StrN(limit); }

std::string AmountLine(std::string_view resourceKey, int amount) {
    return "- " + Filled(json::strUI(text::nameTimesAmount),
                         {{"{name}", json_resource::name(resourceKey)}, {"{amount}", Highlighted(amount)}});
}

}  // namespace orvanthal
