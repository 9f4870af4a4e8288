/*
 * Hands out a ladder of rewards one step at a time, the next step being a saved number that
 * indexes a table. Outside the table a blank step comes back, and its empty key is what hides the
 * cell and stops a press. Press notes the step in askedStep, then either asks for an advert or
 * pays at once. Get_reward pays the noted step, so it relies on Press having run first.
 */
#include "shop/offers/Lobby_shop_item_100.h"

#include <iterator>
#include <string>

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/SmallIcon.h"
#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "progress/rewards/Claim.h"
#include "shop/Lobby_shop.h"
#include "shop/adverts/ads.h"
#include "shop/shopLabels.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

constexpr Lobby_shop_item_100::Step ladder[] = {
    {"gem", 50, false},           {"box_part", 1, true}, {"gem", 100, false},
    {"box_magicscroll", 1, true}, {"gem", 150, false},   {"box_magicstone", 1, true},
};
constexpr int ladderLength = std::size(ladder);

Lobby_shop_item_100::Step ladderStep(int step) {
    return step >= 0 && step < ladderLength ? ladder[step] : Lobby_shop_item_100::Step{};
}

}  // namespace

Lobby_shop_item_100::Step Lobby_shop_item_100::Get_rewardValue() {
    return ladderStep(userData::process_shopItem100ad());
}

engine::Node& Lobby_shop_item_100::trItem() { return Lobby_shop::trContents.At("package")->Get("100"); }

void Lobby_shop_item_100::SetUI() {
    trItem().SetActive(!isFinished());
    if (isFinished()) return;
    const Step step = Get_rewardValue();
    SetUI_icon(step.key);
    SetUI_desc(step.key, step.amount);
    SetUI_btn(step.isPriceAd);
}

void Lobby_shop_item_100::SetUI_icon(std::string_view key) {
    trItem().Get<engine::Image>("icon/sprite").SetPicture(SmallIcon(key));
}

void Lobby_shop_item_100::SetUI_desc(std::string_view key, int amount) {
    const std::string perStep = Filled(json::strUI(text::countPerStep), {{"{count}", Highlighted(1)}});
    trItem().Get<engine::Text>("t_name").SetText(json_resource::name(key));
    tool::SetLabel(trItem().Get<engine::Text>("t_desc"), AmountLine(key, amount) + "\n* " + perStep);
    // At step 2 the first gems and one box are taken, and 4 of 6 are left.
    const int left = ladderLength - userData::process_shopItem100ad();
    trItem().Get<engine::Text>("t_limit_daily").SetText(LeftOf(left, ladderLength));
}

void Lobby_shop_item_100::SetUI_btn(bool isPriceAd) {
    // With removead the box steps need no advert. Press makes the same test, so the two have to
    // change together or the label would promise something else than the press does.
    const bool showsAdvert = isPriceAd && !iap::isPurchased_removead;
    engine::Node& cost = trItem().Get("btns/btn_buy/cost");
    cost.Get("icon").SetActive(showsAdvert);
    cost.Get<engine::Text>("t").SetText(json::strUI(showsAdvert ? text::watchAdvert : text::get));
}

void Lobby_shop_item_100::Press() {
    if (isClaiming || isFinished()) return;
    askedStep = userData::process_shopItem100ad();
    if (Get_rewardValue().isPriceAd && !iap::isPurchased_removead)
        return ads::Show_rewarded("SHOP_ITEM_100AD");
    Get_reward().Detach();
}

// The question for the advert may stand open over midnight: it pays what it was for, and the new day keeps
// its own steps.
engine::Task<> Lobby_shop_item_100::Get_reward() {
    const int asked = askedStep;
    const Step step = ladderStep(asked);
    Claim claim{"shop", {ResourceReward(json_resource::id(step.key), step.amount)}};
    claim.isEarned = step.isPriceAd;
    claim.mark = [asked, isPriceAd = step.isPriceAd] {
        // Pressed at step 3 and paid after the count went back to 0: the box_magicscroll is paid
        // and the count stays 0. If the count is still 3, it becomes 4.
        if (userData::process_shopItem100ad() == asked) userData::Set_process_shopItem100ad(asked + 1);
        if (isPriceAd && !iap::isPurchased_removead) ads::CountWatched();
        // True in both cases: a count that has moved on is no reason to refuse the goods that were
        // asked for.
        return true;
    };
    co_await Claim::Run(claim, isClaiming);
}

}  // namespace orvanthal
