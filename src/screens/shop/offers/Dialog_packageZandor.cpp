#include "shop/offers/Dialog_packageZandor.h"

#include <algorithm>

#include "app/config/config_reward.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Toast.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "data/reading/pieces.h"
#include "data/shop/json_product.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/Lobby.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Claim.h"
#include "progress/rewards/Rewards.h"
#include "shop/offers/DaysSince.h"
#include "shop/shopLabels.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

constexpr const char* packageKey = "package_2";  // in the store, the wallet and the stamps
constexpr const char* packageSource = "zandor_package";
constexpr engine::Vec2 panelWithOffer{840, 1250};
constexpr engine::Vec2 panelWithProgress{840, 1520};

struct DailyGood {
    const char* key;
    int amount;
    const char* node;  // of the template, which names two of them after other boxes
};
constexpr DailyGood packageGoods[] = {
    {"gem", config_reward::package_2_daily_reward_gem, "gem"},
    {"box_unit", config_reward::package_2_daily_reward_box_unit, "box_magicstone"},
    {"box_part", config_reward::package_2_daily_reward_box_part, "box_part"},
    {"box_magicstone", config_reward::package_2_daily_reward_box_magicstone, "box_element"},
};

const std::string& packageBonus() { return json_product::Get_rewards("shop_9").at(0); }
int lastDayOf(int packages) { return packages * config_reward::package_2_days; }
bool isPackageDayClaimed(int day) { return userData::Get_rewardedDays_package_2().contains(day); }

// A wallet that can't be read answers 0, which must not be taken for the end of a run.
bool hasServerRefused() { return userData_transfer::isBlockedByServerResult; }

void beginPackageRun() {
    const SaveBatch batch;
    userData::RemoveAll_rewardedDays_package_2();
    TimeManager_stamp::Check(packageKey);
}

}  // namespace

// ---- The run

engine::Task<int> Dialog_packageZandor::Get_day_current() {
    if (TimeManager_stamp::isKey(packageKey)) co_return DaysSince(packageKey) + 1;
    const int packages = co_await Resource::getValue(packageKey);
    co_return packages > 0 ? 0 : -1;
}

engine::Task<bool> Dialog_packageZandor::IsRewarded_today() {
    const int day = co_await Get_day_current();
    co_return isPackageDayClaimed(day);
}

engine::Task<bool> Dialog_packageZandor::Set_add_package(Claim purchase) {
    const auto turn = co_await turns.Take();
    co_await states::time->InsistOnServer();
    co_await Check_finish();
    const int packages = co_await Resource::getValue(packageKey);
    const int day = co_await Get_day_current();
    if (hasServerRefused()) co_return false;
    // A run that looks over but can't end yet begins anew with all its days: they would swallow the new ones.
    const bool isNewRun = packages <= 0 || day > lastDayOf(packages);
    purchase.source = packageSource;
    purchase.rewards.push_back(Rewards_generator::Get_resource(packageKey, 1));
    purchase.mark = [isNewRun, notePurchase = purchase.mark] {
        if (isNewRun) beginPackageRun();
        return notePurchase();
    };
    const bool isGiven = co_await Claim::Run(purchase);
    Check_new();
    SetUI().Detach();
    co_return isGiven;
}

engine::Task<> Dialog_packageZandor::Check_finish() {
    const int packages = co_await Resource::getValue(packageKey);
    if (hasServerRefused()) co_return;
    // The wallet has a package of which the save knows nothing: its days would never begin.
    if (packages > 0 && !TimeManager_stamp::isKey(packageKey)) beginPackageRun();
    const int day = co_await Get_day_current();
    const int lastDay = lastDayOf(packages);
    const bool isOver = day > lastDay || (day == lastDay && isPackageDayClaimed(day));
    // A clock that no server has set may be days ahead.
    if (isOver && !states::time->IsAnswerMissing()) co_await Set_end_package(packages);
}

engine::Task<> Dialog_packageZandor::Set_end_package(int packages) {
    Claim end{packageSource, {}, Payment::Price(packageKey, packages)};
    end.isOwed = true;
    end.mark = [] {
        TimeManager_stamp::Finish(packageKey);
        userData::RemoveAll_rewardedDays_package_2();
        return true;
    };
    co_await Claim::Run(end, isClaiming);
}

engine::Task<> Dialog_packageZandor::Claim_today() {
    const int packages = co_await Resource::getValue(packageKey);
    const int day = co_await Get_day_current();
    const bool isOver = day > lastDayOf(packages);
    if (isOver && states::time->IsAnswerMissing()) Toast::Show(json::strUI(text::tryAgainLater), "negative");
    if (day < 1 || isOver || isPackageDayClaimed(day)) co_return;

    Claim claim{packageSource, {}};
    for (const DailyGood& good : packageGoods)
        claim.rewards.push_back(Rewards_generator::Get_resource(good.key, good.amount));
    claim.isToldFirst = true;
    claim.mark = [day] {
        userData::Add_rewardedDays_package_2(day);
        return true;
    };
    const BusyOverlay overlay;
    co_await Claim::Run(claim, isClaiming);
}

// ---- The dialog

void Dialog_packageZandor::Show() {
    if (!window.Open(Press_close)) return;
    window.Button("layout/btns/btn_buy").OnPress(Press_buy);
    window.Button("layout/progress/today/btn_get").OnPress([] { Press_get().Detach(); });
    SetUI_offer();
    Refresh().Detach();
}

void Dialog_packageZandor::Hide() {
    if (!isShow()) return;
    Check_new();
    window.Close();
}

void Dialog_packageZandor::Init_daily() {
    Check_new();
    if (isShow()) Refresh().Detach();
}

void Dialog_packageZandor::Press_buy() { iap::BuyItem(packageKey); }

engine::Task<> Dialog_packageZandor::Press_get() {
    {
        const auto turn = co_await turns.Take();
        co_await Claim_today();
    }
    co_await Refresh();
}

engine::Task<> Dialog_packageZandor::Refresh() {
    const auto turn = co_await turns.Take();
    co_await Check_finish();
    co_await SetUI();
}

void Dialog_packageZandor::SetUI_offer() {
    if (!isShow()) return;
    window.Label("layout/top/t_title", text::thirtyDayPackage);
    window.Label("layout/top/resource/t", text::active);
    const std::string days = tool::StrN(config_reward::package_2_days);
    window.Text("layout/subTitle/t")
        .SetText(Filled(json::strUI(text::thirtyDayPackageDesc), {{"{day}", days}}));
    window.Label("layout/tap_daily/t", text::everyDay);
    window.Label("layout/tap_first/t", text::rightAwayOnce);
    window.Text("layout/desc/t")
        .SetText(json::strUI(text::presentOnceADay) + " " + json::strUI(text::newDayBegins));
    const auto list = [](const std::string& node, const std::string& line) {
        window.Text("layout/product_daily/layout/" + node + "/t").SetText(line);
    };
    for (const DailyGood& good : packageGoods)
        list(good.node, json_resource::name(good.key) + tool::Set_yellow(" +" + tool::StrN(good.amount)));
    list("sweep_count", Filled(json::strUI(text::sweepTicketsRefilledTo),
                               {{"{count}", Highlighted(config_reward::Get_dailySweepCount(true))}}));
    window.Text("layout/product_purchase/diamond/t").SetText("+" + pieces(packageBonus(), '_').at(1));
    window.Text("layout/btns/btn_buy/t")
        .SetText(Filled(json::strUI(text::buyDays), {{"{day}", days}}) + "  " + iap::GetPrice(packageKey));
}

engine::Task<> Dialog_packageZandor::SetUI() {
    const auto opening = window.Opening();
    const int packages = co_await Resource::getValue(packageKey);
    const int day = co_await Get_day_current();
    if (!opening) co_return;
    for (const char* path : {"layout/progress", "layout/top/resource/t"})
        window.Get(path).SetActive(packages > 0);
    window.Get("layout").SetSize(packages > 0 ? panelWithProgress : panelWithOffer);
    if (packages > 0) SetUI_progress(std::min(day, lastDayOf(packages)), lastDayOf(packages));
}

void Dialog_packageZandor::SetUI_progress(int day, int lastDay) {
    window.Label("layout/progress/left/t", text::day);
    window.Text("layout/progress/left/t_day").SetText(LeftOf(day, lastDay));
    window.Label("layout/progress/rewarded/t", text::daysCollected);
    window.Text("layout/progress/rewarded/t_rewarded")
        .SetText(tool::StrN(std::ssize(userData::Get_rewardedDays_package_2())));

    const bool isClaimed = isPackageDayClaimed(day);
    const std::string& gift = json::strUI(text::todaysGift);
    const std::string label = isClaimed ? Filled(json::strUI(text::gotItem), {{"{name}", gift}})
                                        : Filled(json::strUI(text::getAmount), {{"##", gift}});
    engine::Node& button = window.Get("layout/progress/today/btn_get");
    button.Get("dis").SetActive(isClaimed);
    for (const char* path : {"t", "dis/t"}) button.Get<engine::Text>(path).SetText(label);
}

engine::Task<> Dialog_packageZandor::SetUI_badge() {
    const int packages = co_await Resource::getValue(packageKey);
    const bool isClaimed = co_await IsRewarded_today();
    Lobby::trLobbyLayoutBtns().Get("btn_packageZandor/new").SetActive(packages > 0 && !isClaimed);
}

}  // namespace orvanthal
