#include "platform/store/Store.h"

#include <gtest/gtest.h>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/device/Network.h"
#include "platform/files/Files.h"
#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/store/StoreServer.h"
#include "platform/tasks/Waits.h"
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
        heard.clear();
        Store::Begin({{"gems", "orvanthal.diamond.1"}, {"fast", "orvanthal.pack.3speed"}}, events);
        Pass();
    }
    static void Pass() {
        RunTask([]() -> Task<> { co_await WaitRealSeconds(0.3f); });
    }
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
    EXPECT_EQ(heard, "open, bought gems");
    Store::Confirm(purchased);
    Pass();
    Start();
    EXPECT_EQ(heard, "open");
}

TEST_F(StoreTest, OpenPurchasesAreDeliveredOneByOne) {
    for (const char* key : {"gems", "fast"}) {
        StoreServer::SetNextPayment(StoreServer::Payment::Paid);
        Store::Buy(key);
        Pass();
    }
    Start();
    EXPECT_EQ(heard, "open, bought gems");
    Store::Confirm(purchased);
    Pass();
    EXPECT_EQ(heard, "open, bought gems, bought fast");
}

TEST_F(StoreTest, APaymentThatFailsSaysWhy) {
    Store::Buy("gems");
    Store::Buy("gems");
    Pass();
    Press("btn_close");
    Store::Buy("gems");
    Pass();
    Press("btn_fail");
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
