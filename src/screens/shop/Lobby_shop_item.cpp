#include "shop/Lobby_shop_item.h"

#include <functional>

#include "app/sound/Sound.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/refusals.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "data/shop/json_shop.h"
#include "dialogs/info/Dialog_infoBox.h"
#include "platform/ui/Button.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Claim.h"
#include "shop/Dialog_buy_shopItem.h"
#include "shop/Lobby_shop.h"
#include "shop/Lobby_shop_tap.h"
#include "shop/adverts/ads.h"
#include "shop/offers/ShopOffer.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

// Names both the cell's time stamp and its advert.
std::string keyOfCell(int id) { return "shop_" + tool::StrN(id); }

void refuseSale(const std::string& why) { Toast::Show(why, "negative"); }

}  // namespace

void Lobby_shop_item::Init(int id) {
    shopId = id;
    const auto wire = [this](const std::string& path, std::function<void()> press) {
        if (engine::Node* button = GetNode().Find(path))
            button->Get<engine::Button>().OnPress(std::move(press));
    };
    for (const std::string type : {"buy", "buy5", "ad"})
        wire("btns/btn_" + type, [this, type] { Press_btn(type); });
    wire("btn_infoChance", [this] { Press_infoChance(); });
    offer().prepare(GetNode());
    SetUI();
}

const ShopOffer& Lobby_shop_item::offer() const { return ShopOffer::Of(shopId); }
const std::string& Lobby_shop_item::price_type() const { return json_shop::price_type(shopId); }
int Lobby_shop_item::price(int count) const { return tool::ToInt(json_shop::price_amount(shopId)) * count; }

bool Lobby_shop_item::IsCooledDown(int id) {
    return TimeManager_stamp::isFinish(keyOfCell(id), json_shop::cooltime(id));
}
std::string Lobby_shop_item::strLeftTime(int id) {
    return TimeManager_stamp::strLeftTime(keyOfCell(id), json_shop::cooltime(id));
}
void Lobby_shop_item::ResetTimer(int id) { TimeManager_stamp::Check(keyOfCell(id), 0); }

// ---- Buttons

void Lobby_shop_item::Press_btn(std::string_view type) {
    if (isBuying) return;
    Sound::Playsfx("click");
    if (price_type() == "iap") {
        iap::BuyItem(json_shop::price_amount(shopId));
    } else if (price_type() == "free") {
        Press_free().Detach();
    } else if (price_type() == "ad" || (price_type() == "gem" && type == "ad")) {
        Press_ad();
    } else if (price_type() == "gem" || price_type() == "diamond") {
        Press_buy(price_type() == "gem" && type == "buy5" ? 5 : 1).Detach();
    }
}

void Lobby_shop_item::Press_infoChance() const {
    Dialog_infoBox::Show("box_" + json_shop::raw_rewards(shopId).at(0), "shop");
}

void Lobby_shop_item::Press_ad() const {
    if (!IsCooledDown(shopId)) return refuseSale(json::strUI(text::notReadyYet));
    ads::Show_rewarded(keyOfCell(shopId));
}

engine::Task<> Lobby_shop_item::Press_free() {
    if (!IsCooledDown(shopId)) co_return refuseSale(json::strUI(text::notReadyYet));
    const OneAtATime run{isBuying};
    Claim claim{"shop", ShopOffer::Make_rewards(shopId, 1)};
    claim.mark = [id = shopId] {
        ResetTimer(id);
        return true;
    };
    co_await Claim::Run(claim);
}

engine::Task<> Lobby_shop_item::Press_buy(int count) {
    const bool canBuy = co_await Check_buy(count);
    if (!canBuy) co_return;
    Dialog_buy_shopItem::Show(shopId, price(count), [this, count, good = offer().goodOfDay(shopId)] {
        // Midnight may have put another in the place of the one that the player agreed to.
        if (good != offer().goodOfDay(shopId)) return refuseSale(json::strUI(text::noneLeftForNow));
        Process_buy(count).Detach();
    });
}

// ---- Buying for gems and diamonds

engine::Task<bool> Lobby_shop_item::Check_buy(int count) const {
    if (ShopOffer::IsUsedUp(shopId)) {
        refuseSale(json::strUI(text::usedUpForToday));
        co_return false;
    }
    const bool isEnough = co_await Resource::IsEnough(price_type(), price(count));
    if (isEnough) co_return true;
    const bool lacksDiamonds = price_type() == "diamond";
    if (lacksDiamonds) {
        Lobby_shop_tap::Show_tap("diamond");
        Resource::FitContent(Lobby_shop::trContents.At("diamond")->Get("tap_diamond"));
    }
    refuseSale(refusals::NotEnough(lacksDiamonds ? text::diamonds : text::shopGems));
    co_return false;
}

engine::Task<> Lobby_shop_item::Process_buy(int count) {
    const OneAtATime run{isBuying};
    if (!run) co_return;
    const bool canBuy = co_await Check_buy(count);
    if (!canBuy) co_return;
    Sound::Playsfx("click");
    Claim claim{"shop", ShopOffer::Make_rewards(shopId, count), Payment::Price(price_type(), price(count))};
    claim.mark = [id = shopId, count] {
        ShopOffer::Of(id).noteBought(id, count);
        return true;
    };
    co_await Claim::Run(claim);
}

}  // namespace orvanthal
