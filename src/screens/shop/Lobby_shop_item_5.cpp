#include "shop/Lobby_shop_item_5.h"

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "data/shop/json_shop.h"
#include "player/store/userData.h"
#include "shop/shopLabels.h"

namespace orvanthal {

std::string Lobby_shop_item_5::desc() {
    std::string words = json_shop::desc(shopId);
    int place = 0;
    for (const CodeParts& good : GoodsOf(shopId)) {
        const std::string ending = tool::StrN(place++) + "}";
        words = Filled(words, {{"{name_" + ending, json_resource::name(good.key)},
                               {"{count_reward_" + ending, tool::Set_yellow(good.count)}});
    }
    return words;
}

int Lobby_shop_item_5::leftToday() { return userData::Get_isAbleToday_item5() ? 1 : 0; }

}  // namespace orvanthal
