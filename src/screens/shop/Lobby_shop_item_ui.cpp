// The part of Lobby_shop_item that draws the cell.

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "data/shop/json_shop.h"
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "shop/Lobby_shop_item.h"
#include "shop/Shop_timer.h"
#include "shop/offers/Lobby_shop_itemBox.h"
#include "shop/offers/ShopOffer.h"
#include "shop/shopLabels.h"
#include "shop/store/iap.h"

namespace orvanthal {

void Lobby_shop_item::SetUI() {
    SetUI_price();
    SetUI_labels();
}

void Lobby_shop_item::Write(std::string_view path, std::string words) {
    if (engine::Node* label = GetNode().Find(path))
        tool::SetLabel(label->Get<engine::Text>(), std::move(words));
}

// ---- Buttons

void Lobby_shop_item::SetUI_price() {
    const std::string& amount = json_shop::price_amount(shopId);
    const bool isCurrency = price_type() == "gem" || price_type() == "diamond";
    Write("btns/btn_buy/cost/t", price_type() == "iap" ? iap::GetPrice(amount) : amount);
    for (const char* path : {"btns/btn_buy/cost/icon", "btns/btn_buy5/cost/icon"}) {
        engine::Node* icon = GetNode().Find(path);
        if (!icon) continue;
        icon->SetActive(isCurrency);
        if (isCurrency) icon->Get<engine::Image>().SetPicture("ui/icon_" + price_type() + "_tight");
    }
    Show_btnTypes(price_type());
}

void Lobby_shop_item::Show_btnTypes(std::string_view type) {
    if (type == "gem" || type == "diamond") Write("btns/btn_buy5/cost/t", tool::StrN(price(5)));
    engine::Node* button = GetNode().Find("btns/btn_ad");
    if (!button) return;
    const bool isReady = IsCooledDown(shopId);
    button->Get("ad").SetActive(isReady && !iap::isPurchased_removead);
    button->Get("free").SetActive(isReady && iap::isPurchased_removead);
    button->Get("time").SetActive(!isReady);  // its timer ends when it is hidden
    if (!isReady) button->Get("time").GetOrAdd<Shop_timer>();
    Write("btns/btn_ad/ad/t", json::strUI(text::free));
    Write("btns/btn_ad/free/t", json::strUI(text::get));
}

// ---- Words

void Lobby_shop_item::SetUI_labels() {
    const ShopOffer& offer = ShopOffer::Of(shopId);
    if (offer.limitOfDay > 0) Write("t_limit_daily", LeftOf(offer.leftToday(), offer.limitOfDay));
    offer.draw(*this);
}

void Lobby_shop_item::SetUI_label(const std::string& name, const std::string& desc) {
    Write("t_name", name);
    Write("t_desc", desc);
}

void Lobby_shop_item::SetUI_amounts() {
    SetUI_label(json_shop::name(shopId), DescOf(shopId));
    const std::vector<CodeParts> goods = GoodsOf(shopId);
    const CodeParts& first = goods.at(0);
    if (first.key == "gem") Write("t_amount", first.count);
    if (first.key != "diamond") return;
    Write("t_amount_0", first.count);
    Write("t_amount_1", goods.size() > 1 && goods[1].key == "diamond" ? "+" + goods[1].count : "");
}

void Lobby_shop_item::SetUI_randomTowerBox(int towerId, int grade) {
    if (towerId < 0) return;
    const std::string gradeName = tool::GetGradeName(grade);
    SetUI_label(NameWithTower(shopId),
                Filled(json::strUI(text::towersOfGrade),
                       {{"{grade}", tool::Set_yellow(gradeName)}, {"{count}", Highlighted(1)}}));
    GetNode().Get<engine::Image>("icon/sprite").SetPicture("new/icon/unit/" + tool::StrN(towerId));
    for (const char* path : {"icon/outline_grade", "glow"})
        GetNode().Get<engine::Image>(path).SetColor(tool::GetGradeColor(grade));
}

void Lobby_shop_item::SetUI_pity() {
    const auto pity = Lobby_shop_itemBox::Get_pity(shopId);
    if (!pity) return;
    Write("t_pity", Lobby_shop_itemBox::pityLine(shopId, *pity));
    const float share = static_cast<float>(pity->count) / static_cast<float>(pity->threshold);
    GetNode().Get<engine::Image>("progress/bar").SetFill(share);
}

}  // namespace orvanthal
