/*
 * Decides whether a stock may be topped up, puts together the claim that does it, and draws the
 * two products and the advert button. Charge checks and then either shows the advert or calls the
 * dialog's grant, which comes back for its claim through ClaimFor. Allowance, cap and cool-down
 * all come from the terms, so the checks, the payment and the drawing agree. One flag covers the
 * request and another, held by the grant, the giving; Charge begins only when both are free.
 */
#include "shop/refills/Refill.h"

#include <utility>

#include "app/state/states.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/refusals.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "platform/ui/Image.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/wallet/Resource.h"
#include "progress/quests/CycleManager.h"
#include "shop/CanPay.h"
#include "shop/adverts/ads.h"
#include "shop/store/iap.h"

namespace orvanthal {

engine::Task<> Refill::Charge(std::string type, Grant grant) {
    const OneAtATime run{isRequesting};
    // The second flag matters for adverts: their request is over once the advert has been started,
    // and the grant comes later, outside of it.
    if (!run || isGranting || (type != "ad" && type != "gem")) co_return;
    {
        // The block ends the overlay before an advert or a grant begins.
        const BusyOverlay overlay{BusyOverlay::Unseen};
        // It has to come before Refusal, which would otherwise compare the cap with the stock from
        // before the day's refill.
        co_await CycleManager::UntilBegun();  // which refills the stock for nothing
        if (type == "gem") {
            const bool canPay = co_await CanPay("gem", terms.price);
            if (!canPay) co_return;
        }
        const std::string refusal = co_await Refusal(type);
        if (!refusal.empty()) co_return Toast::Show(refusal, "negative");
    }
    // Nothing is given here. The grant for an advert follows from the reward with this key,
    // whereas gems are spent at once, with isRequesting still held.
    if (type == "ad") co_return ads::Show_rewarded(terms.advert);
    co_await grant(type);
}

engine::Task<std::string> Refill::Refusal(std::string type) const {
    // The order decides which reason the player reads: with no refills left and a full stock, it
    // is the one about the refills.
    const int left = co_await Resource::getValue(WayOf(type).allowance);
    if (left <= 0) co_return json::strUI(terms.usedUp);
    const int stock = co_await Resource::getValue(terms.stock);
    // Only the stock before the refill counts. At one below the cap, 30 death stones for gems are
    // still given whole and end 29 above it.
    if (stock >= terms.cap) co_return refusals::AtMaximum(terms.name);
    // The cool-down holds back adverts only; gems can be spent while it runs.
    if (type == "ad" && !TimeManager_stamp::isFinish(terms.advert, terms.cooltime))
        co_return json::strUI(text::tryAgainLater);
    co_return "";
}

Claim Refill::ClaimFor(std::string_view type, std::string source) const {
    Claim claim{std::move(source), {Rewards_generator::Get_resource(terms.stock, WayOf(type).amount)}};
    // This replaces the whole price, so it must come before the allowance is added. Gems then cost
    // the price and one refill of the day, an advert just the refill.
    if (type == "gem") claim.price = Payment::Price("gem", terms.price);
    claim.price.prices.Set(WayOf(type).allowance, 1);
    if (type != "ad") return claim;
    claim.isEarned = true;
    // Checking the stamp starts the cool-down that Refusal and DrawAdvertButton test. The key is
    // copied into the lambda, which therefore needs nothing of this Refill later.
    claim.mark = [stamp = terms.advert] {
        TimeManager_stamp::Check(stamp);
        ads::CountWatched();
        return true;
    };
    return claim;
}

// The stamp card opens over the window, and may pay gems; and midnight refills the wallet.
void Refill::FollowWallet(void (*SetUI)()) {
    // Only the first call adds the callback, however often the window is opened; a second entry
    // would draw everything twice. It is never removed, so SetUI must cope with a closed window.
    if (!std::exchange(followsWallet, true)) states::OnChangedResource.push_back(SetUI);
}

engine::Task<> Refill::SetUI_products() {
    const auto opening = window.Opening();
    if (!opening) co_return;
    const int gems = co_await Resource::getValue("gem");
    const int leftByAd = co_await Resource::getValue(terms.byAd.allowance);
    const int leftByGem = co_await Resource::getValue(terms.byGem.allowance);
    // All three values are read before anything is written, so one test after the last wait is
    // enough for the whole drawing.
    if (!opening) co_return;
    const auto draw = [this](const std::string& product, const Way& way, int left) {
        window.Text(product + "/icon/t").SetText("+" + tool::StrN(way.amount));
        window.Text(product + "/desc/t")
            .SetText(json::strUI(text::stillLeft) + separators::Colon() + Highlighted(left) + "/" +
                     tool::StrN(way.perDay));
    };
    draw("layout/product/ad", terms.byAd, leftByAd);
    draw("layout/product/gem", terms.byGem, leftByGem);
    window.Text("layout/product/gem/btn_gem/t").SetText(tool::StrN(terms.price));
    window.Text("layout/top/resource/gem/t").SetText(tool::StrN(gems));
}

bool Refill::DrawAdvertButton(engine::Node& button) const {
    const bool isCooling = !TimeManager_stamp::isFinish(terms.advert, terms.cooltime);
    // The button has three faces: grey with the time left while it cools down, blue with the
    // advert icon alone, or blue with a word in its place for those who bought the adverts away.
    const bool showsAdvert = !isCooling && !iap::isPurchased_removead;
    button.Get<engine::Image>().SetPicture(isCooling ? "kit/button_off" : "kit/button_blue");
    button.Get("icon").SetActive(showsAdvert);
    button.Get("t").SetActive(!showsAdvert);
    button.Get<engine::Text>("t").SetText(
        isCooling ? TimeManager_stamp::strLeftTime(terms.advert, terms.cooltime) : json::strUI(text::get));
    // SetUI_btnAd adds the timer on true and destroys it on false.
    return isCooling;
}

}  // namespace orvanthal
