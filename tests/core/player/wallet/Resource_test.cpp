/*
 * Checks how amounts in the wallet are read, raised, paid and refilled, and that a refused change
 * leaves them alone. The fixture calls Play and loads the wallet, so the tests start from the same
 * amounts, such as 500 gems. Amount may answer from the cache, while OnServer empties the cache
 * first and so shows what was really stored. A change tells by its bool whether it was made, and
 * Waiting::isWaiting has to be false again afterwards, even after a failure.
 */
#include "player/wallet/Resource.h"

#include <limits>

#include "app/windows/Waiting.h"
#include "platform/device/Network.h"
#include "platform/documents/DocumentServer.h"
#include "platform/hosted/ServiceLine.h"
#include "player/PlayerTest.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/wallet/Resource_code.h"

namespace orvanthal {
namespace {

class WalletTest : public PlayerTest {
protected:
    WalletTest() {
        Play();
        const auto load = [] { return Resource::GetAll_fromServer(); };
        Finish(load);
    }

    static int Amount(const std::string& key) {
        int amount = 0;
        const auto read = [&]() -> engine::Task<> { amount = co_await Resource::getValue(key); };
        Finish(read);
        return amount;
    }

    // Takes a short code such as GE and not the key gem; the emptied cache forces a new read, even
    // in the middle of a test.
    static int OnServer(const std::string& code) {
        Resource::Clear_cache();
        return Amount(Resource_code::Get_resource_key(code));
    }

    static void Put(const std::string& key, int amount) {
        const auto put = [&]() -> engine::Task<> {
            const Resource::Amounts amounts{{key, amount}};
            co_await Resource::PutAll_server(amounts);
        };
        Finish(put);
    }
};

}  // namespace

TEST_F(WalletTest, BeginsWithTheStartingAmounts) {
    EXPECT_EQ(Amount("gem"), 500);
    EXPECT_EQ(Amount("stone_death"), 100);
    EXPECT_EQ(Amount("sweep"), 5);
    EXPECT_EQ(Amount("diamond"), 0);
    EXPECT_EQ(Resource::cache_resource.size(), 62u);
}

TEST_F(WalletTest, ChangesOneAfterAnother) {
    const auto changes = []() -> engine::Task<> {
        const Resource::Amounts reward{{"gem", 100}, {"diamond", 7}};
        // All three are called before the first is awaited. They have to work one after another:
        // 500 + 100 + 100 - 50 gives 650, while two that read the same old amount would lose a
        // change.
        auto first = Resource::IncreaseAll(reward, "battle");
        auto second = Resource::IncreaseAll(reward, "battle");
        auto third = Resource::Decrease("gem", 50, "shop");
        const bool areMade[]{co_await first, co_await second, co_await third};
        EXPECT_TRUE(areMade[0] && areMade[1] && areMade[2]);
    };
    Finish(changes);
    EXPECT_EQ(OnServer("GE"), 650);
    EXPECT_EQ(OnServer("DI"), 14);
    EXPECT_FALSE(Waiting::isWaiting);
}

// 10,000 gems must not turn into the 100 of a reward.
TEST_F(WalletTest, ChangesNothingWhenAnAmountCannotBeRead) {
    Put("gem", 10000);
    // With an empty cache the reward has to read the old amount first, and the one failing request
    // hits that read.
    Resource::Clear_cache();
    engine::ServiceLine::FailNext("documents", 1);
    const auto reward = []() -> engine::Task<> {
        const Resource::Amounts amounts{{"gem", 100}};
        EXPECT_FALSE(co_await Resource::IncreaseAll(amounts, "battle"));
    };
    Finish(reward);
    EXPECT_TRUE(states::openedWindows.Contains("dialog_system"));
    EXPECT_FALSE(Waiting::isWaiting);
    EXPECT_EQ(OnServer("GE"), 10000);
}

TEST_F(WalletTest, TellsThatAPaymentFailedAndKeepsTheAmount) {
    engine::Network::SetCut(true);
    const auto pay = []() -> engine::Task<> {
        const bool isPaid = co_await Resource::Decrease("gem", 100, "shop");
        EXPECT_FALSE(isPaid);
        const Resource::Amounts amounts{{"gem", 100}};
        const bool isGiven = co_await Resource::IncreaseAll(amounts, "battle");
        EXPECT_FALSE(isGiven);
    };
    Finish(pay);
    EXPECT_EQ(Amount("gem"), 500);
    EXPECT_FALSE(Waiting::isWaiting);
    engine::Network::SetCut(false);
    EXPECT_EQ(OnServer("GE"), 500);
}

TEST_F(WalletTest, GoesOnAfterAnError) {
    const auto clock = std::exchange(states::time, {});  // the time of the spent stones can't be noted
    const auto pay = []() -> engine::Task<> { co_await Resource::Decrease("stone_death", 10, "battle"); };
    // This payment breaks off with an error, so it is let go instead of awaited, and the loop gets
    // a second to run it. Its 10 stones aren't taken: 90 remain after the second payment, not 80.
    pay().Detach();
    Seconds(1);
    EXPECT_FALSE(Waiting::isWaiting);
    states::time = clock;
    Finish(pay);
    EXPECT_EQ(Amount("stone_death"), 90);
}

TEST_F(WalletTest, TakesNoPaymentForWhatCannotBeSaved) {
    userData_transfer::BlockSaveAndUploadByServerResult();
    const auto pay = []() -> engine::Task<> {
        const bool isPaid = co_await Resource::Decrease("gem", 100, "shop");
        const std::vector<std::string> all{"gem"};
        const bool isEmptied = co_await Resource::DecreaseAll(all, "shop");
        EXPECT_FALSE(isPaid || isEmptied);
    };
    Finish(pay);
    EXPECT_EQ(OnServer("GE"), 500);
}

TEST_F(WalletTest, EmptiesBoxesAndStopsAtTheLargestAmount) {
    Put("box_unit", 3);
    const auto change = []() -> engine::Task<> {
        // DecreaseAll takes keys without amounts, because it brings each of them down to 0.
        const std::vector<std::string> boxes{"box_unit"};
        co_await Resource::DecreaseAll(boxes, "box");
        // 500 and the largest int together would overflow; the sum stops at the largest int
        // instead.
        const Resource::Amounts reward{{"gem", std::numeric_limits<int>::max()}};
        co_await Resource::IncreaseAll(reward, "box");
    };
    Finish(change);
    EXPECT_EQ(OnServer("BU"), 0);
    EXPECT_EQ(OnServer("GE"), std::numeric_limits<int>::max());
}

TEST_F(WalletTest, RefillsOnlyWhatIsBelowTheDaysAmount) {
    // More than the day's 5, so the refill must not take 2 away; the 3 stones below their 100 are
    // filled up.
    Put("sweep", 7);
    Put("stone_death", 3);
    const auto refill = [] { return Resource::Charge_full(); };
    Finish(refill);
    EXPECT_EQ(Amount("sweep"), 7);
    EXPECT_EQ(OnServer("AP"), 100);
    // Owning this package raises the day's sweeps to 10: the refill goes from 7 up to 10 and
    // doesn't add to the 7.
    Put("package_2", 1);
    Finish(refill);
    EXPECT_EQ(Amount("sweep"), 10);
}

TEST_F(WalletTest, GivesWhatTheSupportStaffLeft) {
    const auto gift = []() -> engine::Task<> {
        // Gems go from 500 to 550, sweeps from 5 to 3 since a gift may be negative, the zero
        // changes nothing, and the unknown gemm doesn't stop the rest.
        const engine::DocumentWrite write{engine::DocumentWrite::Kind::Set,
                                          {"cs_resource_test", engine::Auth::CurrentUser()->uid},
                                          {{"gem", 50}, {"sweep", -2}, {"diamond", 0}, {"gemm", 9}}};
        co_await engine::DocumentServer::Write(write);
        const engine::DocumentWrite noWallet{
            engine::DocumentWrite::Kind::Delete, {"resource_test", engine::Auth::CurrentUser()->uid}, {}};
        co_await engine::DocumentServer::Write(noWallet);
        co_await Resource::GetAllCS_fromServer();  // waits until there is a wallet
        co_await Resource::GetAll_fromServer();
        co_await Resource::GetAllCS_fromServer();
        co_await Resource::GetAllCS_fromServer();  // gives nothing twice
    };
    Finish(gift);
    EXPECT_EQ(Amount("gem"), 550);
    EXPECT_EQ(OnServer("GE"), 550);
    EXPECT_EQ(OnServer("SW"), 3);
}

}  // namespace orvanthal
