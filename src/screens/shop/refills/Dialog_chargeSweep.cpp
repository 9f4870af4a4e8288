/*
 * Refills sweep tickets one at a time, for an advert or for gems, and draws the window that offers
 * both. Charge leaves the checks to the shared Refill, which comes back to Charge_sweep to pay and
 * give, directly for gems and by way of the reward for an advert. Each change of the wallet leads
 * to SetUI, which fills in the texts at once and lets the parts that need the wallet follow when
 * it answers.
 */
#include "shop/refills/Dialog_chargeSweep.h"

#include "app/config/config_cooltime.h"
#include "app/config/config_limit.h"
#include "app/config/config_price.h"
#include "app/config/config_reward.h"
#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "player/wallet/Resource.h"
#include "shop/refills/Refill.h"
#include "shop/refills/timer_leftTime_chargeSweep.h"

namespace orvanthal {
namespace {

constexpr Refill::Terms ticketTerms{
    .stock = "sweep",
    .cap = config_limit::sweep_max,
    .name = text::sweepTickets,
    .usedUp = text::usedUpForToday,
    .advert = "AD_CHARGE_SWEEP",
    .cooltime = config_cooltime::charge_sweep,
    .price = config_price::PRICE_CHARGE_SWEEP_DAILY_GEM,
    .byAd = {"CHARGELEFT_SWEEP_DAILY_AD", config_limit::CHARGELEFT_SWEEP_DAILY_AD_MAX, 1},
    .byGem = {"CHARGELEFT_SWEEP_DAILY_GEM", config_limit::CHARGELEFT_SWEEP_DAILY_GEM_MAX, 1},
};

}  // namespace

// The static window and terms are only referred to; both dialogs have a Refill of their own, so a
// grant here doesn't hold up the one for death stones.
Refill Dialog_chargeSweep::refill{window, ticketTerms};

void Dialog_chargeSweep::Show() {
    if (!window.Open(Press_close)) return;
    window.Button("layout/product/ad/btn_ad").OnPress(Press_ad);
    window.Button("layout/product/gem/btn_gem").OnPress(Press_gem);
    refill.FollowWallet(SetUI);
    SetUI();
}

engine::Task<> Dialog_chargeSweep::Charge(std::string type) { return refill.Charge(type, Charge_sweep); }

engine::Task<> Dialog_chargeSweep::Charge_sweep(std::string type) {
    const OneAtATime run{refill.isGranting};
    Claim claim = refill.ClaimFor(type, "charge_sweep");
    // The claim is kept quiet, and this method gives the sign itself: the sound below, once the
    // ticket has really been given.
    claim.isQuiet = true;
    const bool isGiven = co_await Claim::Run(claim);
    // A claim that failed leaves the window as it was, without sound or redrawing.
    if (!isGiven) co_return;
    Sound::Playsfx("reward");
    SetUI();
}

void Dialog_chargeSweep::SetUI() {
    if (!window.IsOpen()) return;
    window.Label("layout/top/t_title", text::sweepRefill);
    // The count in this text is the cap for refills, not the number that a day brings, which
    // TicketsInWords shows.
    window.Text("layout/desc/t")
        .SetText(Filled(json::strUI(text::sweepRefillDesc), {{"{date_utc}", json::strUI(text::resetTime)},
                                                             {"{count}", tool::StrN(ticketTerms.cap)}}));
    SetUI_btns();
    // Both tasks run detached, and each tests for itself whether the window is still open when the
    // wallet has answered.
    refill.SetUI_products().Detach();
    SetUI_resource().Detach();
}

void Dialog_chargeSweep::SetUI_btns() { refill.SetUI_btnAd<timer_leftTime_chargeSweep>(); }

engine::Task<> Dialog_chargeSweep::SetUI_resource() {
    const auto opening = window.Opening();
    const std::string tickets = co_await TicketsInWords();
    if (opening) window.Text("layout/top/resource/sweep/t").SetText(tickets);
}

engine::Task<std::string> Dialog_chargeSweep::TicketsInWords() {
    const int tickets = co_await Resource::getValue("sweep");
    const int packages = co_await Resource::getValue("package_2");
    // The second number can be above the cap of the refills. If a day brings 10 and the cap is 5,
    // a player with 6 tickets reads "6/10" and still gets no refill.
    co_return json::strUI(text::sweep) + separators::Colon() + Highlighted(tickets) + "/" +
        tool::StrN(config_reward::Get_dailySweepCount(packages > 0));
}

}  // namespace orvanthal
