/*
 * Refills death stones for an advert or for gems, in a window that is redrawn when the wallet
 * changes. A press runs through Charge into the shared Refill, which checks whether the player
 * may; Charge_deathstone then pays and gives, for gems at once and for an advert when its reward
 * comes. Both steps read the same stoneTerms, and refill.isGranting keeps new requests out while a
 * grant is under way.
 */
#include "shop/refills/Dialog_chargeStoneDeath.h"

#include "app/config/config_cooltime.h"
#include "app/config/config_limit.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Rewards.h"
#include "shop/refills/Refill.h"
#include "shop/refills/timer_leftTime_chargeDeathStone.h"

namespace orvanthal {
namespace {

constexpr const char* stoneSource = "charge_stonedeath";
constexpr Refill::Terms stoneTerms{
    .stock = "stone_death",
    .cap = config_limit::stone_death_max,
    .name = text::deathStones,
    .usedUp = text::noRefillsLeft,
    .advert = "AD_CHARGE_STONEDEATH",
    .cooltime = Dialog_chargeStoneDeath::cooltime_ad,
    .price = Dialog_chargeStoneDeath::price_charge_byGem,
    .byAd = {"CHARGELEFT_DSTONE_DAILY_AD", config_limit::CHARGELEFT_DSTONE_DAILY_AD_MAX,
             Dialog_chargeStoneDeath::amount_charge_byAd},
    .byGem = {"CHARGELEFT_DSTONE_DAILY_GEM", config_limit::CHARGELEFT_DSTONE_DAILY_GEM_MAX,
              Dialog_chargeStoneDeath::amount_charge_byGem},
};

}  // namespace

// Refill stores references to the window and the terms, not copies, so both have to live as long
// as it does; all three are static here.
Refill Dialog_chargeStoneDeath::refill{window, stoneTerms};

engine::Task<> Dialog_chargeStoneDeath::Open() {
    const BusyOverlay overlay{BusyOverlay::Unseen};
    // Stones that time has brought are added before the window opens, so that the first drawing
    // already counts them.
    co_await Resource::ChargeDeathstone_byTime();
    if (!window.Open(Press_close)) co_return;
    window.Button("layout/product/ad/btn_ad").OnPress(Press_ad);
    window.Button("layout/product/gem/btn_gem").OnPress(Press_gem);
    // FollowWallet takes a plain function without a result, while SetUI returns a task: the lambda
    // starts that task and lets it run on its own.
    refill.FollowWallet([] { SetUI().Detach(); });
    co_await SetUI();
}

engine::Task<> Dialog_chargeStoneDeath::Charge(std::string type) {
    // "TIME" goes straight to the grant, because Refill::Charge turns away whatever isn't "ad" or
    // "gem".
    return type == "TIME" ? Charge_deathstone(type) : refill.Charge(type, Charge_deathstone);
}

engine::Task<> Dialog_chargeStoneDeath::Charge_deathstone(std::string type) {
    const OneAtATime run{refill.isGranting};
    if (type == "TIME") {
        const int stones = co_await Resource::getValue("stone_death");
        // No claim and no Refusal stand behind the free stone, so the cap is tested here: one
        // below it the stock becomes full, at the cap nothing is added.
        if (stones < stoneTerms.cap) co_await Resource::Increase("stone_death", 1, stoneSource);
    } else {
        co_await Claim::Run(refill.ClaimFor(type, stoneSource));
    }
    co_await SetUI();
}

engine::Task<> Dialog_chargeStoneDeath::SetUI() {
    // The callback in FollowWallet isn't taken back when the window closes, so a change of the
    // wallet may call this with nothing to draw on.
    if (!isShow()) co_return;
    window.Label("layout/top/t_title", text::deathStones);
    window.Text("layout/desc/t")
        .SetText(Filled(json::strUI(text::deathStoneRefillDesc),
                        {{"{min}", Highlighted(config_cooltime::charge_deathstone / 60)},
                         {"{count}", Highlighted(1)},
                         {"{date_utc}", json::strUI(text::resetTime)}}));
    SetUI_btnAd();
    co_await refill.SetUI_products();
    co_await SetUI_resource();
}

void Dialog_chargeStoneDeath::SetUI_btnAd() { refill.SetUI_btnAd<timer_leftTime_chargeDeathStone>(); }

engine::Task<> Dialog_chargeStoneDeath::SetUI_resource() {
    // Taken before the wallet is asked and tested afterwards, so that an answer which comes after
    // the window has closed isn't written into it.
    const auto opening = window.Opening();
    const int stones = co_await Resource::getValue("stone_death");
    if (!opening) co_return;
    window.Text("layout/top/resource/stone_death/t")
        .SetText(Highlighted(stones) + "/" + tool::StrN(stoneTerms.cap));
}

}  // namespace orvanthal
