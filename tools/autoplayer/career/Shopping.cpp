#include "Shopping.h"

#include "Errand.h"
#include "app/tool/tool.h"
#include "data/shop/json_shop.h"
#include "play/Player.h"
#include "player/wallet/Resource.h"
#include "shop/Lobby_shop.h"
#include "shop/Lobby_shop_item.h"
#include "shop/Lobby_shop_tap.h"

using namespace orvanthal;

namespace {

constexpr int towerBox = 61;
constexpr int stoneBox = 62;
constexpr int partBox = 64;

}  // namespace

void Shopping::BuyForToday() {
    for (const int box : {towerBox, partBox, stoneBox}) Buy(box);
}

void Shopping::SpendTheRest() {
    while (Buy(towerBox)) {
    }
}

bool Shopping::Buy(int shopId) {
    const int price = tool::ToInt(json_shop::price_amount(shopId));
    if (!Errand::Run(Resource::IsEnough("gem", price))) return false;
    Lobby_shop_tap::focusedTap = "box";
    Lobby_shop::Show();
    Errand::Settle();
    Lobby_shop::obj_shopItems.At(shopId)->Get<Lobby_shop_item>().Press_btn("buy");
    Errand::Settle();
    Player::Do({"press", "dialog_buy_shopItem/layout/btns/btn_buy"});
    Errand::Settle();
    Lobby_shop::Hide();
    return true;
}
