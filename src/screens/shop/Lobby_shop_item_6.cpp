#include "shop/Lobby_shop_item_6.h"

#include "app/config/config_limit.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "data/shop/json_shop.h"
#include "player/store/userData.h"
#include "shop/shopLabels.h"

namespace orvanthal {

std::string Lobby_shop_item_6::desc() {
    std::string lines;
    for (const CodeParts& good : GoodsOf(shopId)) {
        if (!lines.empty()) lines += "\n";
        lines += Filled(json_shop::desc(shopId), {{"{name}", json_resource::name(good.key)},
                                                  {"{count_reward}", tool::Set_yellow(good.count)}});
    }
    return lines;
}

int Lobby_shop_item_6::leftToday() {
    return config_limit::COUNT_SLOTLEVELUP_PACKAGE_DAILY_MAX -
           userData::Get_usageCount_slotLevelup_package_daily();
}

}  // namespace orvanthal
