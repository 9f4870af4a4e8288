/*
 * Drives a shop cell with three gifts in a fixed order and a closing reward, all resting on one
 * saved count. The count is also the index of the step that is next: 0 to 2 are the gifts, 3 is
 * the closing reward. SetUI draws from it, a press on a gift compares with it, and TakeStep raises
 * it inside the claim. A gift begins at Press_shopId4_ad, which asks for the advert, and
 * Get_reward_byAd pays it through TakeStep.
 */
#include "shop/offers/Lobby_shop_itemShopId4.h"

#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "data/shop/json_shop.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "progress/rewards/Claim.h"
#include "progress/rewards/Rewards.h"
#include "shop/Lobby_shop.h"
#include "shop/adverts/ads.h"
#include "shop/offers/Lobby_shop_item_5.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

constexpr int advertsOfSeries = 3;

engine::Node& seriesButton(engine::Node& cell, int index) {
    return cell.Get("btns/btn_ad_" + tool::StrN(index));
}

// Row 4 needs at least three codes, in the order of the buttons: at() throws for an index beyond
// them.
Reward_records seriesGift(int index) {
    const auto& codes = json_shop::raw_rewards(Lobby_shop_itemShopId4::shopId);
    return Rewards::Make_rewards({codes.at(static_cast<size_t>(index))});
}

void drawSeriesButton(engine::Node& button, int index, int progress) {
    const bool isWatched = index < progress;
    button.Get("check").SetActive(isWatched);
    button.Get("ad").SetActive(!isWatched && !iap::isPurchased_removead);
    button.Get("get").SetActive(!isWatched && iap::isPurchased_removead);
    // With progress 1, button 0 shows the check, button 1 is open and button 2 is covered. Both
    // covers are set, whichever of the two faces is shown.
    for (const char* cover : {"ad/dis", "get/dis"}) button.Get(cover).SetActive(index != progress);
    for (const char* label : {"get/t", "get/dis/t"})
        button.Get<engine::Text>(label).SetText(json::strUI(text::get));
    const Reward_record gift = seriesGift(index).at(0);
    button.Get<engine::Image>("gift/icon")
        .SetPicture("new/icon/resource/" + json_resource::key(gift.Int("item_id")));
    button.Get<engine::Text>("gift/t").SetText(tool::StrN(gift.Int("amount")));
}

}  // namespace

void Lobby_shop_itemShopId4::Init(engine::Node& cell) {
    for (int index = 0; index < advertsOfSeries; ++index)
        seriesButton(cell, index).Get<engine::Button>().OnPress([index] { Press_shopId4_ad(index); });
    cell.Get<engine::Button>("btns/btn_reward").OnPress(Press_shopId4_reward);
}

void Lobby_shop_itemShopId4::SetUI(engine::Node& cell) {
    const int progress = userData::Get_rewardedCount_shopItem4();
    for (int index = 0; index < advertsOfSeries; ++index)
        drawSeriesButton(seriesButton(cell, index), index, progress);
    cell.Get("btns/btn_reward").SetActive(progress == advertsOfSeries);
    cell.Get<engine::Text>("btns/btn_reward/t").SetText(json::strUI(text::get));
}

void Lobby_shop_itemShopId4::SetUI_section() {
    engine::Node& list = *Lobby_shop::trContents.At("package");
    const bool isComplete = userData::IsComplete_shopItem4();
    list.Get("tap_event").SetActive(!isComplete);
    if (isComplete) list.Get(tool::StrN(Lobby_shop_item_5::shopId)).SetAsLast();
}

void Lobby_shop_itemShopId4::Press_shopId4_ad(int index) {
    if (isClaiming) return;
    const int progress = userData::Get_rewardedCount_shopItem4();
    // A step already taken matches neither test, so pressing it does nothing.
    if (progress == index) ads::Show_rewarded("shopId4_" + tool::StrN(index));
    if (progress < index) Toast::Show(json::strUI(text::notReadyYet), "negative");
}

void Lobby_shop_itemShopId4::Press_shopId4_reward() {
    // Pays the goods of row 5, because the codes of row 4 are the three gifts.
    TakeStep(advertsOfSeries, Rewards::Make_rewards(json_shop::raw_rewards(Lobby_shop_item_5::shopId)))
        .Detach();
}

engine::Task<> Lobby_shop_itemShopId4::Get_reward_byAd(int index) {
    // The range is checked first because seriesGift would throw on an index without a code, and
    // because TakeStep would take 3 for the closing reward.
    if (index >= 0 && index < advertsOfSeries) co_await TakeStep(index, seriesGift(index));
}

engine::Task<> Lobby_shop_itemShopId4::TakeStep(int step, Reward_records rewards) {
    Claim claim{"shop", std::move(rewards)};
    claim.isEarned = step < advertsOfSeries;
    claim.mark = [step] {
        // Tested when the claim is marked, not when it was asked for: a second answer for step 1
        // finds the count at 2 and returns false without raising it.
        if (userData::Get_rewardedCount_shopItem4() != step) return false;
        userData::Increase_rewardedCount_shopItem4();
        if (step < advertsOfSeries) ads::CountWatched();
        return true;
    };
    co_await Claim::Run(claim, isClaiming);
}

}  // namespace orvanthal
