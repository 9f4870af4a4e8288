/*
 * Gives out the rewards of the season pass and sells its levels and its premium track. A press
 * gathers the cells to claim, each a track and a level, and turns them into a Claim whose mark
 * callback records them as rewarded and whose takeBack callback undoes that. Buying a level takes
 * the same path, with the payment inside mark and the refund inside takeBack. The premium track is
 * bought without a Claim: the price is taken, and paid back if the track can't be given. Both
 * purchases hold isBuying, so that neither runs during the other.
 */
#include <algorithm>
#include <iterator>
#include <string>

#include "app/config/config_limit.h"
#include "app/config/config_price.h"
#include "app/config/configs.h"
#include "app/tool/OneAtATime.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "data/json.h"
#include "data/progress/json_pass.h"
#include "data/shop/json_product.h"
#include "lobby/map/refusals.h"
#include "player/persistence/SaveBatch.h"
#include "player/wallet/Resource.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/rewards/Claim.h"
#include "shop/Dialog_buy_shopItem.h"

namespace orvanthal {
namespace {

using engine::Task;
using Pass = Dialog_seasonPass;
using PassCells = std::vector<Pass::Cell>;

const char* const passSource = "season_pass";
constexpr auto levelPrice = config_price::PRICE_SEASONPASS_LEVELUP;

// The busy overlay, down again however the step ends.
struct PassBusy {
    PassBusy() { Waiting::Show(); }
    ~PassBusy() { Waiting::Hide(); }
};

Claim claimOfCells(const PassCells& cells) {
    Claim claim{passSource, {}};
    for (const auto& [track, level] : cells) {
        std::ranges::move(json_pass::Get_rewards(track, level), std::back_inserter(claim.rewards));
    }
    return claim;
}

void markCells(const PassCells& cells) {
    for (const auto& [track, level] : cells) userData::Add_rewardedLevel(track, level);
    Pass::Refresh();
}

// The reverse of markCells. It erases from the same ids that Press_get and Press_buy consult, so
// the cells can be claimed again.
void unmarkCells(const PassCells& cells) {
    for (const auto& [track, level] : cells) Pass::GetRewardedIds(track).erase(level);
    Pass::Refresh();
}

// Serves as the mark step of a bought level. False means that nothing was marked, as the cells are
// marked only once the payment went through. The cells come by value because a coroutine does not
// prolong the life of what a reference parameter points to.
Task<bool> payLevel(PassCells cells) {
    const std::string currency(levelPrice.resource_key);
    const bool isEnough = co_await Resource::IsEnough(currency, levelPrice.amount);
    if (!isEnough) co_return false;
    const bool isPaid = co_await Resource::Decrease(currency, levelPrice.amount, passSource);
    if (!isPaid) co_return false;
    // Opened after the last await, so that the batch spans the marks and the experience and no
    // wait for the wallet.
    const SaveBatch batch;
    markCells(cells);
    Pass::Increase_exp(configs::SEASONPASS_EXP_MAX);
    co_return true;
}

Task<> refundLevel(PassCells cells, int level) {
    // Press_buy has checked this level against level_id(), so it is the one on which the purchase
    // began.
    userData::Set_season_pass_level_id(level);
    unmarkCells(cells);
    const std::string currency(levelPrice.resource_key);
    co_await Resource::Increase(currency, levelPrice.amount, "season_pass_refund");
}

// Whether the player lacks the premium track and can pay for it; who can't pay is told.
Task<bool> mayBuyPremium(ProductPrice price) {
    // Asked first, so that an owner of the track gets a plain false and no message about missing
    // currency.
    const bool hasPremium = co_await Pass::HasPremium();
    if (hasPremium) co_return false;
    const bool isEnough = co_await Resource::IsEnough(price.type, price.amount);
    if (!isEnough)
        Toast::Show(refusals::NotEnough(price.type == "gem" ? text::shopGems : text::diamonds), "negative");
    co_return isEnough;
}

}  // namespace

void Dialog_seasonPass::Press_get(int track, int level) {
    if (!GetRewardedIds(track).contains(level)) Process_get({{track, level}}).Detach();
}

Task<> Dialog_seasonPass::Press_getAll_pass() {
    const bool hasPremium = co_await HasPremium();
    // Read after the await, since another claim may have begun in the meantime. The cells are
    // gathered later still, from the state as it is then.
    if (isClaiming) co_return;
    const PassCells cells = WaitingCells(hasPremium);
    if (cells.empty()) co_return Toast::Show(json::strUI(text::nothingToCollect), "negative");
    co_await Process_get(cells);
}

void Dialog_seasonPass::Press_getAll_quest() {
    const SaveBatch batch;
    for (const int id : Dialog_seasonPass_quest::FinishedIds()) Dialog_seasonPass_quest::Press_reward(id);
}

Task<> Dialog_seasonPass::Process_get(PassCells cells) {
    Claim claim = claimOfCells(cells);
    // Nothing is paid here, so marking can't be refused. Both lambdas are coroutines and read
    // their cells from the closure, which therefore has to outlive the task.
    claim.mark = [cells]() -> Task<bool> {
        markCells(cells);
        co_return true;
    };
    claim.takeBack = [cells]() -> Task<> { co_return unmarkCells(cells); };
    co_await Claim::Run(claim, isClaiming);
}

Task<> Dialog_seasonPass::Press_buy(int level) {
    const OneAtATime run{isBuying};
    // A press that carries another level than the present one is dropped, such as a second press
    // for a level just bought.
    if (!run || level != level_id() || !IsLevelForSale()) co_return;
    const PassBusy busy;
    const bool hasPremium = co_await HasPremium();
    PassCells cells;
    // Without premium the loop runs once, for the free track. If the free reward of the level was
    // already taken, an owner of premium gets a list with the premium cell alone; the list may
    // also be empty, and the level is bought all the same.
    for (int track = freeTrack; track <= (hasPremium ? premiumTrack : freeTrack); ++track) {
        if (!GetRewardedIds(track).contains(level)) cells.push_back({track, level});
    }
    Claim claim = claimOfCells(cells);
    claim.mark = [cells] { return payLevel(cells); };
    claim.takeBack = [cells, level] { return refundLevel(cells, level); };
    co_await Claim::Run(claim, isClaiming);
}

Task<> Dialog_seasonPass::Press_unlock(int track) {
    if (track != premiumTrack) co_return;
    // The limit is inclusive: with exactly that many days left the track is no longer sold.
    if (GetLeftDays() <= config_limit::SEASONPASS_NOT_SAIL_DAYS) {
        co_return Dialog_notice::Show(json::strUI(text::notice), json::strUI(text::passRestsToday), nullptr,
                                      nullptr, true, "", true, "left", "");
    }
    const auto opening = window.Opening();
    const ProductPrice price = json_product::Get_price("seasonpass");
    const bool mayBuy = co_await mayBuyPremium(price);
    // The window may have closed during the check, and then no purchase is offered.
    if (!mayBuy || !opening) co_return;
    Dialog_buy_shopItem::Show_purchase(price.type, price.amount, [] { Unlock_seasonPass().Detach(); });
}

Task<> Dialog_seasonPass::Unlock_seasonPass() {
    const OneAtATime run{isBuying};
    if (!run) co_return;
    const PassBusy busy;
    const ProductPrice price = json_product::Get_price("seasonpass");
    // Asked again after Press_unlock did, because the balance and the ownership may have changed
    // before the player confirmed.
    const bool mayBuy = co_await mayBuyPremium(price);
    if (!mayBuy) co_return;
    const bool isPaid = co_await Resource::Decrease(price.type, price.amount, passSource);
    if (!isPaid) co_return;
    const bool isGiven = co_await Resource::Increase(premiumKey, 1, passSource);
    if (!isGiven) co_await Resource::Increase(price.type, price.amount, "season_pass_refund");
    Refresh();
}

}  // namespace orvanthal
