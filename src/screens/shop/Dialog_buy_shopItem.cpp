/*
 * Shows one purchase question and runs the caller's action when it is confirmed. The three ways in
 * differ only in where title, text and icon come from: each goes through MakeScreen, which opens
 * the window and keeps the action, and then SetUI. Press_buy and Press_close both end in Hide,
 * which drops the action.
 */
#include "shop/Dialog_buy_shopItem.h"

#include <utility>

#include "app/sound/Sound.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "data/shop/json_shop.h"
#include "shop/offers/ShopOffer.h"

namespace orvanthal {

void Dialog_buy_shopItem::Show(int id, int cost, Action au) {
    if (!MakeScreen(std::move(au))) return;
    SetUI(ShopOffer::Of(id).name(id), json::strUI(text::buyQuestion), "ui/icon_" + json_shop::price_type(id),
          cost);
}

void Dialog_buy_shopItem::Show_purchase(const std::string& price_type, int price_amount, Action au) {
    if (!MakeScreen(std::move(au))) return;
    SetUI(json::strUI(text::purchase), json::strUI(text::buyQuestion), "ui/icon_" + price_type, price_amount);
}

void Dialog_buy_shopItem::Show_custom(const std::string& title, const std::string& desc,
                                      const std::string& price_type, int price_amount, Action au) {
    if (!MakeScreen(std::move(au))) return;
    // This icon comes from the resource pictures in their small size, unlike the ui/icon_ set of
    // the other two.
    SetUI(title, desc, "new/icon/resource/" + price_type + "_small", price_amount);
}

void Dialog_buy_shopItem::Hide() {
    onBuy = nullptr;
    window.Close();
}

bool Dialog_buy_shopItem::MakeScreen(Action au) {
    if (!window.Open(Press_close)) return false;
    window.Button("layout/btns/btn_buy").OnPress(Press_buy);
    // Stored only once the window has opened, so a refused request can't replace the action behind
    // the question on screen.
    onBuy = std::move(au);
    Sound::Playsfx("dialog");
    return true;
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
