/*
 * Sells for money and delivers what was paid. Init offers the shelves to the store and tries again
 * until it answers; Buy starts a payment, which ends in ProcessPurchase or OnPurchaseFailed. Paid
 * products queue up in delivered, and GrantDelivered takes them one by one when the game can
 * receive them: GiveOnce gives the goods, and only then is the purchase confirmed. What can't be
 * given now moves to postponed, until GrantPostponed puts it back into the queue.
 */
#include "shop/store/iap_store.h"

#include <algorithm>
#include <vector>

#include "app/state/states.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "backend/documents/firebase_store.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "data/shop/json_product.h"
#include "platform/crashes/CrashReports.h"
#include "platform/device/Device.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"
#include "progress/results/Dialog_result.h"
#include "progress/rewards/Claim.h"
#include "progress/rewards/Rewards.h"
#include "shop/Lobby_shop_tap.h"
#include "shop/offers/Dialog_packageZandor.h"
#include "shop/offers/Lobby_shop_eventPurchase.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

struct Shelf {
    std::string_view key;
    std::string_view storeId;
    int number;  // its goods are the row "shop_<number>" of the product table
};
// The key links everything: prices are kept under it, Buy asks the store for it, and GiveOnce
// finds the row of goods by it.
constexpr Shelf shelves[] = {
    {"removead", "orvanthal.pack.adfree", 0},     {"speed3x", "orvanthal.pack.3speed", 2},
    {"package_2", "orvanthal.pack.30days", 9},    {"diamond_100", "orvanthal.diamond.1", 10},
    {"diamond_500", "orvanthal.diamond.2", 11},   {"diamond_1000", "orvanthal.diamond.3", 12},
    {"diamond_5000", "orvanthal.diamond.4", 13},  {"diamond_10000", "orvanthal.diamond.5", 14},
    {"diamond_20000", "orvanthal.diamond.6", 15},
};

constexpr float secondsToNextTry = 30;

// The store starts before the player's data has come. A grant saves, and would save an empty game. A battle's
// reward opens its own dialog, which offers one more box: what was paid joins it there. A defeat is read
// first.
bool canTakeGoods() {
    const bool isResultDue = Dialog_result::isGiving() || Dialog_result::isShow();
    return states::gameDataStatus() == GameDataStatus::Loaded && states::isPlay && !states::isIngamePlay &&
           !isResultDue && !userData_transfer::isAccountLinking;
}

}  // namespace

void iap_store::Init() {
    // Offline, the store isn't even begun; TryLater calls Init again after 30 seconds, and so on
    // until there is a connection.
    if (!tool::is_online()) return TryLater();
    std::vector<engine::Store::Offer> offers;
    for (const Shelf& shelf : shelves) offers.push_back({std::string(shelf.key), std::string(shelf.storeId)});
    const engine::Ref<iap_store> self(this);
    engine::Store::Events events;
    events.onInitialized = [self] { self->OnInitialized(); };
    events.onInitializeFailed = [self](const engine::StoreFailure& failure) {
        engine::CrashReports::Log(failure.reason);
        self->TryLater();
    };
    events.onPurchased = [self](const Product& product) { self->ProcessPurchase(product); };
    events.onPurchaseFailed = [self](const Product& product, const engine::StoreFailure& failure) {
        self->OnPurchaseFailed(product, failure);
    };
    engine::Store::Begin(std::move(offers), std::move(events));
}

void iap_store::OnInitialized() {
    // Buy looks products up only once this is set.
    isInitialized = true;
    for (const Shelf& shelf : shelves) {
        // A product that the store doesn't know gets no price, and GetPrice goes on answering "-"
        // for it.
        if (const Product* product = engine::Store::Product(shelf.key))
            iap::SetPrices(shelf.key, product->localizedPrice);
    }
    // Both may have been drawn while the prices were still missing.
    Lobby_shop_tap::SetUI();
    Dialog_packageZandor::SetUI_offer();
}

// Until it answers, it sells nothing, and delivers nothing that was paid for.
void iap_store::TryLater() {
    tool::Timeback(secondsToNextTry, true, [self = engine::Ref<iap_store>(this)] { self->Init(); });
}

void iap_store::Buy(std::string_view key) {
    tool::tshow("## BUY ITEM : " + std::string(key));
    // One purchase at a time: isPaying lasts from here to the store's answer, isPurchasing as long
    // as GrantDelivered is at work.
    if (isPaying || isPurchasing || userData_transfer::isBlockedByServerResult) return;
    const Product* product = isInitialized ? engine::Store::Product(key) : nullptr;
    if (!product || !product->isAvailable)  // the store hasn't answered: the prices read "-"
        return Toast::Show(json::strUI(text::tryAgainLater), "negative");
    isPaying = true;
    Waiting::Show();
    // The user id goes along with the payment, so that GrantDelivered can tell whether the one
    // signed in is the one who paid.
    engine::Store::Buy(key, firebase::uid());
}

void iap_store::RestorePurchases(const std::function<void(bool)>& onDone) {
    tool::tshow("RestorePurchases FAIL. Not supported on this platform. Current = " +
                engine::Device::Platform());
    onDone(false);
    tool::tshow("RestorePurchases complete.");
}

// ---- A purchase that was paid

void iap_store::ProcessPurchase(const Product& product) {
    tool::tshow("PROCESS PURCHASE");
    isPaying = false;
    // It must be in the queue before GrantDelivered is called: if that is already running, the new
    // call returns at once, and the running loop finds the product there.
    delivered.push_back(product);
    GrantDelivered().Detach();
    if (!isPurchasing) Waiting::Hide();  // the buyer was signed out meanwhile
}

void iap_store::GrantPostponed() {
    // The whole list is moved before granting starts, because whatever fails again is put back
    // into postponed.
    delivered.insert(delivered.end(), postponed.begin(), postponed.end());
    postponed.clear();
    GrantDelivered().Detach();
}

// Whoever is signed out while this waits gets theirs with the next sign-in.
engine::Task<> iap_store::GrantDelivered() {
    const OneAtATime run{isPurchasing};
    if (!run) co_return;
    while (!delivered.empty()) {
        while (firebase::isSigned() && !canTakeGoods()) co_await NextFrame();
        // Taken only after the wait, so that a product stays queued until then, and copied,
        // because pop_front destroys the element.
        const Product product = delivered.front();
        delivered.pop_front();
        // Goods go to the account that paid. Those of another buyer are set aside, and the loop
        // goes on with the next product.
        if (product.buyer != firebase::uid()) {
            postponed.push_back(product);
            engine::Store::Postpone();
            continue;
        }
        const BusyOverlay overlay;
        bool isGiven = false;
        // An exception counts as not given: it is reported, isGiven stays false, and the products
        // behind this one still get their turn.
        try {
            isGiven = co_await GetProduct(product);
        } catch (...) {
            engine::ReportUnawaited(std::current_exception());
        }
        // It goes to postponed and not back to delivered, where the loop would take it up again at
        // once, without end if the failure lasts.
        if (!isGiven) postponed.push_back(product);  // it stays open at the store, too
    }
}

engine::Task<bool> iap_store::GetProduct(Product product) {
    const bool isGiven = co_await GiveOnce(product);
    if (!isGiven) co_return false;
    // Confirming closes the purchase at the store, so it has to follow the giving. If the game
    // ends between the two, the receipt tells the next attempt that only the confirmation is left.
    engine::Store::Confirm(product);
    LogPurchase(product, "success", "", GetFallbackOrderId(product), states::time->getNow()).Detach();
    LogRevenue(product);
    co_return true;
}

engine::Task<bool> iap_store::GiveOnce(Product product) {
    const ServerResult receipt = co_await firebase_store::FindReceipt(product.transactionId);
    // Only NoData means that nothing was given yet. Success answers true without giving, so that
    // the caller confirms; any other result answers false, and the purchase waits for another
    // attempt.
    if (receipt != ServerResult::NoData) co_return receipt == ServerResult::Success;
    const Shelf* shelf = std::ranges::find(shelves, product.key, &Shelf::key);
    // An unknown key gives nothing and answers false, which keeps the purchase open.
    if (shelf == std::end(shelves)) co_return false;
    // For "package_2" the shelf has number 9, so its goods are the row "shop_9".
    const auto& codes = json_product::Get_rewards("shop_" + tool::StrN(shelf->number));
    // The receipt takes the place of a price: it bears the transaction id that FindReceipt looks
    // for above.
    Claim claim{"shop", Rewards::Make_rewards(codes), Payment::Receipt(product.transactionId)};
    // Should this device end here, another one finds the receipt, and only confirms.
    claim.isToldFirst = true;
    // Counts the purchase once for each transaction, even if the claim is run again: the id "T1"
    // leaves the value "receipt_T1" in the player's data, and a later run that finds it skips
    // event, quest and counter but still answers true.
    claim.mark = [counted = "receipt_" + product.transactionId] {
        if (userData::GetValue(counted) > 0) return true;  // by a device that could give nothing after that
        userData::SetValue(counted, 1);
        Lobby_shop_eventPurchase::Set_start_event();
        Quest::Check_purchased();
        userData::Set_count_purchase(userData::count_purchase() + 1);
        return true;
    };
    // The package takes the finished claim through its own dialog; as with the others, the answer
    // is whether it was given.
    if (product.key == "package_2") co_return co_await Dialog_packageZandor::Set_add_package(claim);
    co_return co_await Claim::Run(claim);
}

// ---- One that wasn't

void iap_store::OnPurchaseFailed(const Product& product, const engine::StoreFailure& failure) {
    tool::tshow("PURCHASE FAILED : " + failure.reason);
    LogPurchase(product, failure.isCancelled ? "user_cancelled" : "store_fail",
                ShortFailReason(failure.reason), GetFallbackOrderId(product), states::time->getNow())
        .Detach();
    Set_cancel(product);
}

void iap_store::Set_cancel(const Product& product) {
    tool::tshow("PURCHASE CANCEL");
    // A payment that was broken off early may have no transaction id, and then there is nothing to
    // close at the store.
    if (!product.transactionId.empty()) engine::Store::Confirm(product);
    isPaying = false;
    Waiting::Hide();
}

}  // namespace orvanthal
