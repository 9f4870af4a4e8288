/*
 * Buys boxes through the shop's own buttons, with the balance checked before each purchase. The
 * daily round and the spending of surplus share one list of boxes, so the reserve always matches
 * what the round will cost.
 */
#include "Shopping.h"

#include <array>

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
constexpr std::array boxesOfADay{towerBox, partBox, stoneBox};

int priceOf(int shopId) { return tool::ToInt(json_shop::price_amount(shopId)); }

}  // namespace

void Shopping::BuyForToday() {
    for (const int box : boxesOfADay) Buy(box);
}

void Shopping::SpendTheRest() {
    int kept = 0;
    // If the tower box cost 100 and the others 200 and 300, 600 would be kept and tower boxes
    // bought from 700 gems upwards.
    for (const int box : boxesOfADay) kept += priceOf(box);
    while (Errand::Run(Resource::IsEnough("gem", kept + priceOf(towerBox)))) Buy(towerBox);
}

void Shopping::Buy(int shopId) {
    if (!Errand::Run(Resource::IsEnough("gem", priceOf(shopId)))) return;
    // Set before the shop opens, so that it opens on the boxes. The first press brings up the
    // confirmation, the second one pays.
    Lobby_shop_tap::focusedTap = "box";
    Lobby_shop::Show();
    Errand::Settle();
    Lobby_shop::obj_shopItems.At(shopId)->Get<Lobby_shop_item>().Press_btn("buy");
    Errand::Settle();
    Player::Do({"press", "dialog_buy_shopItem/layout/btns/btn_buy"});
    Errand::Settle();
    Lobby_shop::Hide();
}
