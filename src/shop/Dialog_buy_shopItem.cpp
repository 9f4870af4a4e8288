/*
 * Shows a title, a question and a price, and runs the caller's action if the player presses buy.
 * Each way of showing it goes through MakeScreen, which opens the window and keeps the action in
 * onBuy, and then SetUI, which fills in the texts and pictures. Press_buy runs that action and
 * closes the window; Hide closes it and drops the action. Whether the player can pay is not looked
 * at here.
 */
#include "shop/Dialog_buy_shopItem.h"

#include <utility>

#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "data/shop/json_shop.h"
#include "shop/Lobby_shop_tap.h"

namespace orvanthal {
namespace {

// The rows of the day's towers, from rare to legend, are called after the tower that is on offer.
std::string purchaseTitle(int id) {
    constexpr int rowOfRareTower = 51;
    // Must stay in the order of the shop's rows, because the place in this array comes from the
    // row's id.
    const int towers[]{Lobby_shop_tap::selected_unit_rare, Lobby_shop_tap::selected_unit_unique,
                       Lobby_shop_tap::selected_unit_epic, Lobby_shop_tap::selected_unit_legend};
    const int place = id - rowOfRareTower;
    // Rows 51 to 54 give places 0 to 3 and grades 1 to 4; row 55 gives place 4 and, like 50 with
    // -1, keeps its plain name.
    if (place < 0 || place >= std::ssize(towers)) return json_shop::name(id);
    return Filled(json_shop::name(id), {{"{grade}", tool::GetGradeName(place + 1)}}) + " - " +
           json_unit::name(towers[place]);
}

}  // namespace

void Dialog_buy_shopItem::Show(int id, int cost, Action au) {
    MakeScreen(std::move(au));
    SetUI(purchaseTitle(id), json::strUI(text::buyQuestion), "ui/icon_" + json_shop::price_type(id), cost);
}

void Dialog_buy_shopItem::Show_purchase(const std::string& price_type, int price_amount, Action au) {
    MakeScreen(std::move(au));
    SetUI(json::strUI(text::purchase), json::strUI(text::buyQuestion), "ui/icon_" + price_type, price_amount);
}

void Dialog_buy_shopItem::Show_custom(const std::string& title, const std::string& desc,
                                      const std::string& price_type, int price_amount, Action au) {
    MakeScreen(std::move(au));
    SetUI(title, desc, "new/icon/resource/" + price_type + "_small", price_amount);
}

void Dialog_buy_shopItem::Hide() {
    // Without its action a late press can buy nothing, and whatever the action had captured is let
    // go.
    onBuy = nullptr;
    window.Close();
}

void Dialog_buy_shopItem::MakeScreen(Action au) {
    if (!window.Open(Press_close)) return;
    window.Button("layout/btns/btn_buy").OnPress(Press_buy);
    onBuy = std::move(au);
    Sound::Playsfx("dialog");
}

void Dialog_buy_shopItem::SetUI(const std::string& title, const std::string& desc, const std::string& icon,
                                int price) {
    window.Text("layout/t_title").SetText(title);
    window.Text("layout/t_desc").SetText(desc);
    window.Image("layout/btns/btn_buy/cost/icon").SetPicture(icon);
    window.Text("layout/btns/btn_buy/cost/t_value").SetText(tool::StrN(price));
}

void Dialog_buy_shopItem::Press_buy() {
    // Taken out first: the action may close this window while it runs.
    if (const Action buy = std::exchange(onBuy, nullptr)) buy();
    Hide();
}

}  // namespace orvanthal
