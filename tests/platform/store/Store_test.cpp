/*
 * Plays purchases through the store, its payment page and a store server, with answers that get
 * lost and a network that is cut. The fixture writes each store event into one line of text, and a
 * second call of Start stands for the next launch of the game. A purchase is delivered again at
 * each start until its confirmation has arrived.
 */
#include "platform/store/Store.h"

#include <gtest/gtest.h>

#include "DeviceLanguages.h"
#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/device/Network.h"
#include "platform/files/Files.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/store/StoreServer.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/ui/Button.h"

using namespace engine;

namespace {

// A game with two products that notes what the store tells it.
class StoreTest : public testing::Test {
protected:
    StoreTest() {
        Files::SetDataFolder(folder.path);
        EngineComponents::Register();
        Start();
    }

    void Start() {
        // A local, so the event handlers take copies of it; they run long after Start has
        // returned.
        const auto note = [this](const std::string& word) { heard += (heard.empty() ? "" : ", ") + word; };
        Store::Events events;
        events.onInitialized = [note] { note("open"); };
        events.onInitializeFailed = [note](const StoreFailure& failure) { note(failure.reason); };
        events.onPurchased = [note, this](const StoreProduct& product) {
            note("bought " + product.key);
            purchased = product;
        };
        events.onPurchaseFailed = [note](const StoreProduct& product, const StoreFailure& failure) {
            note(failure.reason + " " + product.key);
        };
        // Emptied before Begin, so that the line tells of this start alone.
        heard.clear();
        Store::Begin({{"gems", "orvanthal.diamond.1"}, {"fast", "orvanthal.pack.3speed"}}, events);
        Pass();
    }
    // Runs frames until the work queue is empty, then a little longer, so that answers have come
    // back and pages stand before the test goes on.
    static void Pass() {
        RunTask([]() -> Task<> {
            while (WorkQueue::InFlight() > 0) co_await NextFrame();
            co_await WaitRealSeconds(0.1f);
        });
    }
    // The payment page must already be open, so tests call Buy and Pass first.
    static void Press(const std::string& button) {
        Scene::Get("service_pages/payment/layout/btns/" + button).Get<Button>().Press();
        Pass();
    }

    TemporaryFolder folder;
    std::string heard;
    StoreProduct purchased;
};

}  // namespace

TEST_F(StoreTest, APurchaseComesAgainUntilItIsConfirmed) {
    EXPECT_GT(Store::Product("gems")->price, 0);
    EXPECT_NE(Store::Product("gems")->localizedPrice, "");
    Store::Buy("gems");
    Pass();
    Press("btn_pay");
    EXPECT_EQ(heard, "open, bought gems");
    Start();
    // The purchase wasn't confirmed, so it is delivered again; after the confirmation below, a
    // start brings just "open".
    EXPECT_EQ(heard, "open, bought gems");
    Store::Confirm(purchased);
    Pass();
    Start();
    EXPECT_EQ(heard, "open");
}

TEST_F(StoreTest, WhatIsPaidIsDeliveredWhenAnAnswerOrTheConfirmationGetsLost) {
    StoreServer::SetNextPayment(StoreServer::Payment::Paid);
    // The payment goes through but its answer is lost. The player first hears "Unknown", and the
    // next start delivers.
    ServiceLine::FailNext("payments", 1);
    Store::Buy("gems");
    Pass();
    EXPECT_EQ(heard, "open, Unknown gems");
    Start();
    EXPECT_EQ(heard, "open, bought gems");
    // Now the confirmation is lost, so the following start has to deliver the purchase once more.
    ServiceLine::FailNext("store", 1);
    Store::Confirm(purchased);
    Pass();
    Start();
    EXPECT_EQ(heard, "open, bought gems");
}

TEST_F(StoreTest, OpenPurchasesAreDeliveredOneByOne) {
    for (const char* key : {"gems", "fast"}) {
        StoreServer::SetNextPayment(StoreServer::Payment::Paid);
        Store::Buy(key);
        Pass();
    }
    Start();
    EXPECT_EQ(heard, "open, bought gems");
    // The second purchase waits for the confirmation of the first and then comes without another
    // start.
    Store::Confirm(purchased);
    Pass();
    EXPECT_EQ(heard, "open, bought gems, bought fast");
}

TEST_F(StoreTest, APaymentThatFailsSaysWhy) {
    Store::Buy("gems");
    // Refused at once because the first purchase is still open, so its entry stands before the
    // cancellation of the first.
    Store::Buy("gems");
    Pass();
    Press("btn_close");
    Store::Buy("gems");
    Pass();
    Press("btn_fail");
    // Not among the products given to Begin, so it fails without a payment page.
    Store::Buy("castle");
    Network::SetCut(true);
    Store::Buy("gems");
    Pass();
    EXPECT_EQ(heard,
              "open, ExistingPurchasePending gems, UserCancelled gems, PaymentDeclined gems, "
              "ProductUnavailable castle, PurchasingUnavailable gems");
    Start();
    EXPECT_EQ(heard, "PurchasingUnavailable");
}

TEST_F(StoreTest, NothingIsPaidWhenTheLineIsLostOnThePage) {
    Store::Buy("gems");
    Network::SetCut(true);
    Press("btn_pay");
    EXPECT_EQ(heard, "open, PurchasingUnavailable gems");
}

TEST_F(StoreTest, PricesAreInTheMoneyOfThePlayersCountry) {
    const std::pair<const char*, const char*> cases[] = {
        {"de_DE.UTF-8", "EUR 0,99\u00a0€"}, {"ko_KR.UTF-8", "KRW ₩1,400"}, {"en_NZ.UTF-8", "USD US$0.99"}};
    for (const auto& [locale, price] : cases) {
        DeviceLanguage{"", locale}.Set();
        // Prices are read anew at a start, so the locale has to be set before it.
        Start();
        EXPECT_EQ(Store::Product("gems")->currency + " " + Store::Product("gems")->localizedPrice, price);
    }
}
