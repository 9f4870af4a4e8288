#include "shop/Lobby_shop.h"

#include <vector>

#include "account/settings/Setting.h"
#include "app/sound/Sound.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/widgets/identifier_product.h"
#include "data/reading/pieces.h"
#include "lobby/Lobby.h"
#include "lobby/map/Lobby_map.h"
#include "platform/ui/Button.h"
#include "player/wallet/Resource.h"
#include "shop/Dialog_resetDailyShop.h"
#include "shop/Lobby_shop_tap.h"
#include "shop/offers/Lobby_shop_eventPurchase.h"
#include "shop/offers/Lobby_shop_item_100.h"
#include "shop/offers/ShopOffer.h"

namespace orvanthal {
namespace {

void redrawForNewDay() {
    Lobby_shop_tap::SetUI();
    Lobby_shop_eventPurchase::Show();
    if (Dialog_resetDailyShop::isShow()) Dialog_resetDailyShop::SetUI();
}

}  // namespace

void Lobby_shop::Prepare() {
    if (tr) return;
    tr = v::trUI_new().Get("window/shop");
    trTapBtns = tr->Get("layout/tap");
    for (const std::string tab : tapNames) {
        trTaps[tab] = tr->Get("layout/layout_" + tab);
        trContents[tab] = trTaps[tab]->Get("scroll_inventory/viewport/content");
        trTapBtns->Get<engine::Button>("btn_" + tab).OnPress([tab] { Press_tap(tab); });
    }
    for (const auto* mark : tr->Get("layout").FindAllBelow<identifier_product>())
        obj_shopItems.Add(tool::ToInt(mark->GetNode().Name()), mark->GetNode());
    tr->Get<engine::Button>("layout/btns/btn_close").OnPress(Press_close);
    tr->Get<engine::Button>("layout/btns/btn_setting").OnPress(Press_openSetting);
    trContents["package"]->Get<engine::Button>("tap_daily/btn_reset").OnPress(Press_resetDaily);
    Lobby_shop_item_100::trItem().Get<engine::Button>("btns/btn_buy").OnPress(Lobby_shop_item_100::Press);
    states::OnChangedResource.push_back(Lobby_shop_tap::SetUI);
}

void Lobby_shop::Show() {
    tool::ShowLayout(*tr, "lobby_shop", Lobby::Press_home);
    Lobby_shop_tap::Show_tap(Lobby_shop_tap::focusedTap);
    Lobby_shop_eventPurchase::Show();
    Resource::SetUI_all().Detach();
}

void Lobby_shop::Hide() {
    if (tr) tool::HideLayout(*tr, "lobby_shop");
}

void Lobby_shop::Init() { Lobby_shop_tap::Init(); }
void Lobby_shop::Reset() { Lobby_shop_tap::Reset(); }

void Lobby_shop::Press_tap(std::string_view tab) { Lobby_shop_tap::Show_tap(std::string(tab)); }
void Lobby_shop::Press_openSetting() { Setting::Show(); }
void Lobby_shop::Press_resetDaily() { Dialog_resetDailyShop::Show(); }

void Lobby_shop::Press_close() {
    Sound::Playsfx("click");
    Lobby::Press_menu("lobby");  // hides the shop; the map is a window over the lobby
    Lobby_map::Show();
}

void Lobby_shop::Init_dailyItems() {
    Lobby_shop_tap::Set_random_unit_goods();
    ShopOffer::BeginDay();
    // For who is in the shop at midnight. The rest of the day's reset comes first.
    if (isShow()) tool::Timeback(0, true, redrawForNewDay);
}

bool Lobby_shop::Check_new() { return ShopOffer::IsOneCalling(); }

void Lobby_shop::Get_reward_byAd(const std::string& id) {
    const std::vector<std::string> words = pieces(id, '_');
    const int shopId = tool::ToInt(words.at(0));
    const int step = words.size() > 1 ? tool::ToInt(words[1]) : -1;
    if (const auto pay = ShopOffer::Of(shopId).payAdvert) pay(shopId, step).Detach();
    Lobby_shop_tap::SetUI();
}

}  // namespace orvanthal
