/*
 * Asks whether the daily goods should be drawn again, and does so while refreshes are left. Show
 * binds the buttons on first use and fills in the texts; Press_reset then checks the day and the
 * count, and either calls Get_reward at once or asks for an advert. Get_reward draws the goods,
 * runs a claim that lowers the count, redraws the shop tab, starts an upload and closes the
 * dialog.
 */
#include "shop/Dialog_resetDailyShop.h"

#include "app/config/config_limit.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "progress/quests/CycleManager.h"
#include "progress/rewards/Claim.h"
#include "shop/Lobby_shop_tap.h"
#include "shop/adverts/ads.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

constexpr const char* resetWindowCode = "DIALOG_RESETDAILYSHOP";

}  // namespace

void Dialog_resetDailyShop::Prepare() {
    tr = v::trUI().Get("window/dialog_resetDailyShop");
    for (const char* path : {"btn_close", "layout/btns/btn_close"})
        tr->Get<engine::Button>(path).OnPress(Press_close);
    tr->Get<engine::Button>("layout/btns/btn_reset").OnPress([] { Press_reset().Detach(); });
}

void Dialog_resetDailyShop::Show() {
    // The node is looked up and its buttons bound once; later calls reuse tr. SetUI and its
    // helpers use tr unchecked, so they need this to have run.
    if (!tr) Prepare();
    tool::ShowLayout(*tr, resetWindowCode, Hide);
    SetUI();
}

void Dialog_resetDailyShop::Hide() {
    if (tr) tool::HideLayout(*tr, resetWindowCode);
}

void Dialog_resetDailyShop::SetUI() {
    const std::string& goods = json::strUI(text::dailyGoods);
    tr->Get<engine::Text>("layout/top/t_title").SetText(json::strUI(text::refresh));
    tr->Get<engine::Text>("layout/t")
        .SetText(FilledWithWords(json::strUI(text::refreshQuestion), {{"{name}", goods}}));
    tr->Get<engine::Text>("layout/desc/t")
        .SetText(Filled(json::strUI(text::refreshesADay),
                        {{"{count}", Highlighted(config_limit::RESET_DAILY_SHOP_MAX)}, {"{name}", goods}}));
    SetUI_resource();
    SetUI_btns();
}

void Dialog_resetDailyShop::SetUI_resource() {
    tr->Get<engine::Text>("layout/top/resource/reset/t")
        .SetText(Highlighted(userData::leftCount_resetDailyShop()) + "/" +
                 tool::StrN(config_limit::RESET_DAILY_SHOP_MAX));
}

void Dialog_resetDailyShop::SetUI_btns() {
    engine::Node& button = tr->Get("layout/btns/btn_reset");
    button.Get<engine::Text>("t").SetText(json::strUI(text::refresh));
    button.Get<engine::Text>("t_ad").SetText(json::strUI(text::watchAdvert));
    // The advert icon and its label vanish for a player who has bought the adverts away, as the
    // refresh then comes without one.
    for (const char* sign : {"icon", "t_ad"}) button.Get(sign).SetActive(!iap::isPurchased_removead);
}

engine::Task<> Dialog_resetDailyShop::Press_reset() {
    if (!isShow()) co_return;
    // Before the day has begun the press spends nothing: it waits for the new day and closes the
    // dialog.
    if (!CycleManager::IsDayBegun()) {
        co_await CycleManager::UntilBegun();  // which brings new goods by itself
        co_return Hide();
    }
    if (userData::leftCount_resetDailyShop() <= 0)
        co_return Toast::Show(json::strUI(text::noneLeftForNow), "negative");
    // Only the purchase leads straight to Get_reward; otherwise the advert is requested under this
    // name and the dialog stays open.
    iap::isPurchased_removead ? Get_reward() : ads::Show_rewarded("RESET_DAILY_SHOP");
}

void Dialog_resetDailyShop::Get_reward() {
    Lobby_shop_tap::Set_random_unit_goods();  // a game that ends here has drawn them for nothing
    // The claim carries no rewards, as the goods are drawn already; it is there for its mark,
    // which takes one off the count, say from 2 to 1.
    Claim refresh{"shop", {}};
    refresh.isEarned = true;
    refresh.mark = [] {
        userData::Set_leftCount_resetDailyShop(userData::leftCount_resetDailyShop() - 1);
        // Counts an advert only where one was due.
        if (!iap::isPurchased_removead) ads::CountWatched();
        return true;
    };
    Claim::Run(refresh).Detach();
    Lobby_shop_tap::SetUI();
    userData_transfer::ForceUpload("process").Detach();
    Hide();
}

}  // namespace orvanthal
