#include "platform/store/Store.h"

#include <algorithm>
#include <deque>
#include <stdexcept>

#include "platform/device/Device.h"
#include "platform/device/Network.h"
#include "platform/hosted/PageWords.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/hosted/ServicePage.h"
#include "platform/hosted/ServiceThread.h"
#include "platform/random/SecureRandom.h"
#include "platform/store/StoreServer.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace engine {
namespace {

using Payment = StoreServer::Payment;

const StoreFailure unreachable{"PurchasingUnavailable", "the store can't be reached"};

struct State {
    StoreServer::Catalogue catalogue;
    std::deque<StoreProduct> undelivered;
    Store::Events events;
    bool isPaying = false;
    ServiceThread<StoreServer> service;
};

State& state() {
    static State instance;
    return instance;
}

void deliverNext() {
    if (state().undelivered.empty()) return;
    const StoreProduct next = state().undelivered.front();
    state().undelivered.pop_front();
    state().events.onPurchased(next);
}

Task<> begin(std::vector<Store::Offer> offers) {
    StoreFailure failure;
    const auto line = co_await ServiceLine::Reach("store");
    if (line != ServiceLine::Result::Reached) failure = unreachable;
    const auto read = [offers, language = Device::Language(), region = Device::Region()](StoreServer& store) {
        return store.Read(offers, language, region);
    };
    try {
        if (failure.reason.empty()) state().catalogue = co_await state().service.Run(read);
    } catch (const std::exception& error) {
        failure = {"Unknown", error.what()};
    }
    if (!failure.reason.empty()) {
        state().events.onInitializeFailed(failure);
        co_return;
    }
    state().undelivered.assign(state().catalogue.open.begin(), state().catalogue.open.end());
    state().events.onInitialized();
    deliverNext();
}

// Shows what is to be paid and asks the player.
Task<Payment> ask(StoreProduct product) {
    ServicePage page("services/payment");
    for (const StoreServer::Label& label : state().catalogue.labels) {
        if (label.id != product.id) continue;
        page.Window().Get<Text>("layout/t_name").SetText(PageWords::Say(label.name));
        page.Window().Get<Image>("layout/icon").SetPicture(label.picture);
    }
    page.Window().Get<Text>("layout/t_price").SetText(product.localizedPrice);
    const std::string button = co_await page.Press();
    if (button == "btn_pay") co_return Payment::Paid;
    if (button == "btn_fail") co_return Payment::Declined;
    co_return Payment::Cancelled;
}

Task<StoreFailure> pay(StoreProduct& product) {
    const auto line = co_await ServiceLine::Reach("store");
    if (line != ServiceLine::Result::Reached) co_return unreachable;
    Payment payment = StoreServer::TakeNextPayment();
    if (payment == Payment::Ask) payment = co_await ask(product);
    if (payment == Payment::Cancelled) co_return StoreFailure{"UserCancelled", "the player closed it", true};
    if (payment == Payment::Declined) co_return StoreFailure{"PaymentDeclined", "the payment was refused"};
    if (Network::IsCut()) co_return unreachable;  // lost while the page was open
    product.transactionId = SecureRandom::Letters(24);
    const auto keep = [product](StoreServer& store) { store.Keep(product); };
    co_await state().service.Run(keep);
    if (ServiceLine::TakeFailure("payments")) throw std::runtime_error("the answer was lost");
    co_return StoreFailure{};
}

Task<> buy(StoreProduct product) {
    state().isPaying = true;
    StoreFailure failure;
    try {
        failure = co_await pay(product);
    } catch (const std::exception& error) {
        failure = {"Unknown", error.what()};
        product.transactionId.clear();
    }
    state().isPaying = false;
    if (failure.reason.empty()) {
        state().events.onPurchased(product);
    } else {
        state().events.onPurchaseFailed(product, failure);
    }
}

// A purchase whose confirmation doesn't arrive stays open until the next start.
Task<> confirm(std::string transactionId) {
    const auto close = [transactionId](StoreServer& store) { store.Close(transactionId); };
    const auto line = co_await ServiceLine::Reach("store");
    if (line == ServiceLine::Result::Reached) co_await state().service.Run(close);
    co_await NextFrame();  // the game finishes with this one first
    deliverNext();
}

}  // namespace

void Store::Begin(std::vector<Offer> offers, Events events) {
    state().events = std::move(events);
    begin(std::move(offers)).Detach();
}

const StoreProduct* Store::Product(std::string_view key) {
    const auto& products = state().catalogue.products;
    const auto found = std::find_if(products.begin(), products.end(),
                                    [&](const StoreProduct& product) { return product.key == key; });
    return found == products.end() ? nullptr : &*found;
}

void Store::Buy(std::string_view key, std::string buyer) {
    StoreProduct product;
    product.key = key;
    if (const StoreProduct* known = Product(key)) product = *known;
    product.buyer = std::move(buyer);
    if (!product.isAvailable) {
        state().events.onPurchaseFailed(product, {"ProductUnavailable", "the store doesn't sell it"});
    } else if (state().isPaying) {
        state().events.onPurchaseFailed(product, {"ExistingPurchasePending", "another payment is open"});
    } else {
        buy(product).Detach();
    }
}

void Store::Confirm(const StoreProduct& purchased) {
    if (!purchased.transactionId.empty()) confirm(purchased.transactionId).Detach();
}

void Store::Postpone() { deliverNext(); }

}  // namespace engine
