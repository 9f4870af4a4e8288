#include <algorithm>
#include <iterator>
#include <string>

#include "app/config/config_limit.h"
#include "app/config/config_price.h"
#include "app/config/configs.h"
#include "app/tool/OneAtATime.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "data/progress/json_pass.h"
#include "data/shop/json_product.h"
#include "player/persistence/SaveBatch.h"
#include "player/wallet/Resource.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/events/Dialog_seasonPass_quest.h"
#include "progress/quests/CycleManager.h"
#include "progress/rewards/Claim.h"
#include "shop/CanPay.h"
#include "shop/Dialog_buy_shopItem.h"

namespace orvanthal {
namespace {

using engine::Task;
using Pass = Dialog_seasonPass;
using PassCells = std::vector<Pass::Cell>;

const char* const passSource = "season_pass";
constexpr auto levelPrice = config_price::PRICE_SEASONPASS_LEVELUP;

Reward_records rewardsOfCells(const PassCells& cells) {
    Reward_records rewards;
    for (const auto& [track, level] : cells) {
        std::ranges::move(json_pass::Get_rewards(track, level), std::back_inserter(rewards));
    }
    return rewards;
}

void markCells(const PassCells& cells) {
    for (const auto& [track, level] : cells) userData::Add_rewardedLevel(track, level);
    Pass::Refresh();
}

// None when the level isn't for sale, or the player can't pay.
Task<PassCells> cellsToBuy(int level) {
    co_await CycleManager::UntilBegun();  // a new month or round takes all levels away
    const bool isEnough =
        co_await Resource::IsEnough(std::string(levelPrice.resource_key), levelPrice.amount);
    const bool hasPremium = co_await Pass::HasPremium();
    if (!isEnough || level != Pass::level_id()) co_return PassCells{};
    co_return Pass::CellsForSale(hasPremium);
}

// Whether the player lacks the premium track of this round and can have it; who can't is told why.
Task<bool> mayBuyPremium(ProductPrice price) {
    co_await CycleManager::UntilBegun();  // a new round takes away what was bought before
    if (Pass::GetLeftDays() <= config_limit::SEASONPASS_NOT_SAIL_DAYS) {
        Dialog_notice::Ask(json::strUI(text::notice), json::strUI(text::passRestsToday), nullptr,
                           "DIALOG_MESSAGE");
        co_return false;
    }
    const bool hasPremium = co_await Pass::HasPremium();
    if (hasPremium) co_return false;
    co_return co_await CanPay(price.type, price.amount);
}

}  // namespace

void Dialog_seasonPass::Press_get(int track, int level) {
    if (!GetRewardedIds(track).contains(level)) Process_get({{track, level}}).Detach();
}

Task<> Dialog_seasonPass::Press_getAll_pass() {
    const bool hasPremium = co_await HasPremium();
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
    Claim claim{passSource, rewardsOfCells(cells)};
    claim.mark = [cells] {
        markCells(cells);
        return true;
    };
    claim.takeBack = Refresh;
    co_await Claim::Run(claim, isClaiming);
}

Task<> Dialog_seasonPass::Press_buy(int level) {
    const OneAtATime run{isBuying};
    if (!run) co_return;
    const BusyOverlay overlay;
    const PassCells cells = co_await cellsToBuy(level);
    if (cells.empty()) co_return;
    Claim claim{passSource, rewardsOfCells(cells)};
    claim.price = Payment::Price(levelPrice.resource_key, levelPrice.amount);
    claim.mark = [cells] {
        markCells(cells);
        Increase_exp(configs::SEASONPASS_EXP_MAX);
        return true;
    };
    co_await Claim::Run(claim, isClaiming);
    Refresh();
}

Task<> Dialog_seasonPass::Press_unlock(int track) {
    if (track != premiumTrack) co_return;
    const auto opening = window.Opening();
    const ProductPrice price = json_product::Get_price("seasonpass");
    const bool mayBuy = co_await mayBuyPremium(price);
    if (!mayBuy || !opening) co_return;
    Dialog_buy_shopItem::Show_purchase(price.type, price.amount, [] { Unlock_seasonPass().Detach(); });
}

Task<> Dialog_seasonPass::Unlock_seasonPass() {
    const OneAtATime run{isBuying};
    if (!run) co_return;
    const BusyOverlay overlay;
    const ProductPrice price = json_product::Get_price("seasonpass");
    const bool mayBuy = co_await mayBuyPremium(price);
    if (!mayBuy) co_return;
    // A device that starts with an older save would begin the round once more, and take the track away.
    co_await userData::Upload_process_force();
    const Resource::Amounts track{{premiumKey, 1}};
    co_await Resource::IncreaseAll(track, passSource, Payment::Price(price.type, price.amount));
    Refresh();
}

}  // namespace orvanthal
