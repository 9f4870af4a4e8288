/*
 * Tests the stored game data and the wallet against the document server. Game data is kept per key
 * with its time, and only a later copy replaces an earlier one. Wallet amounts are loaded, changed
 * and merged with grants from a second document, also while another device writes in between.
 * Other tests cover unknown resource names, abnormal amounts and a player who isn't signed in.
 */
#include "backend/documents/firebase_store.h"

#include "backend/CloudTest.h"
#include "backend/ServerResult_handler.h"
#include "backend/documents/firebase_store_gameData.h"
#include "data/battle/json_config.h"
#include "platform/device/Network.h"
#include "player/wallet/Resource.h"

namespace orvanthal {
namespace {

using Games = firebase_store_gameData;
using std::chrono::milliseconds;

}  // namespace

TEST_F(CloudTest, KeepsTheLaterCopyOfEachKey) {
    const auto steps = []() -> engine::Task<> {
        const DateTime noon = std::chrono::sys_days{std::chrono::year{2026} / 1 / 6} + std::chrono::hours(12);
        auto missing = co_await Games::Load("process");
        EXPECT_EQ(missing.result, ServerResult::NoData);
        auto answer = co_await Games::Set("process", "|||||a", noon);
        EXPECT_EQ(answer.result, ServerResult::Success);
        // An equal time isn't later, so the answer brings back the server's value and time
        // instead.
        answer = co_await Games::Set("process", "|||||b", noon);
        EXPECT_EQ(answer.result, ServerResult::SkippedDueToNewerServerData);
        EXPECT_EQ(answer.value, "|||||a");
        EXPECT_EQ(answer.updated, noon);
        // The document exists by now, so a missing key is told apart from a missing document.
        missing = co_await Games::Load("items");
        EXPECT_EQ(missing.result, ServerResult::KeyNotFound);

        // One key is a millisecond too old and the other is new. Writing one of them is enough for
        // Success; the second time neither is later.
        const Games::Copies copies{{"process", {"|||||c", noon - milliseconds(1)}},
                                   {"items", {"|||||d", noon}}};
        const auto both = co_await Games::SetAll(copies);
        EXPECT_EQ(both.result, ServerResult::Success);
        const auto none = co_await Games::SetAll(copies);
        EXPECT_EQ(none.result, ServerResult::SkippedDueToNewerServerData);
        // "{}" isn't valid data, and it stops the whole batch: "|||||e" is later and well formed,
        // yet the process key keeps "|||||a".
        const Games::Copies plain{{"items", {"{}", noon + milliseconds(1)}},
                                  {"process", {"|||||e", noon + milliseconds(1)}}};
        const auto refused = co_await Games::SetAll(plain);
        EXPECT_EQ(refused.message, "not valid data");

        const auto all = co_await Games::LoadAll();
        EXPECT_EQ(all.copies.size(), 2u);
        EXPECT_EQ(all.copies.At("process").value, "|||||a");
        EXPECT_EQ(all.copies.At("items").updated, noon);
    };
    Finish(steps);
}

TEST_F(CloudTest, ReadsAmountsOfOtherKinds) {
    // 4294967297 is 2^32 + 1, whose lower 32 bits are 1. 12.9 loses its fraction, and a word is
    // left out of the amounts.
    Write("resource_test", {{"GE", int64_t{4294967297}}, {"DI", 12.9}, {"SW", "many"}});
    const auto steps = []() -> engine::Task<> {
        const auto all = co_await firebase_store_resource::LoadAll();
        const firebase_store_resource::Amounts expected{{"GE", 1}, {"DI", 12}};
        EXPECT_EQ(all.amounts, expected);
        // Reading a single amount is stricter than LoadAll: the same 12.9 counts as 0 here.
        const auto single = co_await firebase_store_resource::Load("DI");
        EXPECT_EQ(single.value, 0);
        // Nothing stops at zero: 1 - 30 gives -29.
        const auto decreased = co_await firebase_store_resource::Decrease("GE", 30);
        EXPECT_EQ(decreased.value, -29);
    };
    Finish(steps);
}

TEST_F(CloudTest, MakesTheStartingWalletOnlyWhenThereIsNone) {
    engine::ServiceLine::FailNext("documents", 1);
    EXPECT_EQ(Ask(firebase_store_resource::LoadAll()).result, ServerResult::Error);
    EXPECT_TRUE(Read("resource_test").empty()) << "a failed read is no missing wallet";

    // Another device makes it, and earns something, between this one's look and its writing.
    engine::Network::SetDelay(1);
    auto load = firebase_store_resource::LoadAll();
    // With a delay of one second, the look has been answered by now and the writing has not yet
    // arrived.
    Seconds(1.5f);
    Write("resource_test", {{"GE", 9000}});
    EXPECT_EQ(Ask(std::move(load)).amounts, (firebase_store::Amounts{{"GE", 9000}}));
    EXPECT_EQ(Read("resource_test").At("GE"), engine::Value(9000));
}

TEST_F(CloudTest, LosesNoGrantThatComesWhileTheOthersAreTaken) {
    Write("resource_test", {{"GE", 500}, {"DI", 20}});
    Write("cs_resource_test", {{"gem", 100}});
    engine::Network::SetDelay(1);
    auto take = firebase_store_resource::LoadAll_cs();
    Seconds(1.5f);
    // Changes the grants while they are being taken. The final 130 must count, not the 100 seen
    // first: 500 + 130 = 630 and 20 - 5 = 15. What was taken is set to 0, while the unknown "gme"
    // stays as it is.
    Write("cs_resource_test", {{"gem", 130}, {"diamond", -5}, {"gme", 7}});
    EXPECT_EQ(Ask(std::move(take)).amounts, (firebase_store::Amounts{{"gem", 130}, {"diamond", -5}}));
    EXPECT_EQ(Read("resource_test"), (engine::Fields{{"GE", 630}, {"DI", 15}}));
    EXPECT_EQ(Read("cs_resource_test"), (engine::Fields{{"gem", 0}, {"diamond", 0}, {"gme", 7}}));
}

TEST_F(CloudTest, KeepsUnknownResourcesOutOfTheWallet) {
    Write("resource_test", {{"GE", 500}});
    EXPECT_EQ(Ask(firebase_store::IncreaseResource("gme", 5)).result, ServerResult::Fail);
    EXPECT_EQ(Ask(firebase_store::DecreaseResource("gme", 5)).result, ServerResult::Fail);
    // One unknown name refuses the whole call, so the known "gem" isn't set to 600 either.
    EXPECT_EQ(Ask(firebase_store::PutAll({{"gem", 600}, {"gme", 5}})), ServerResult::Fail);
    EXPECT_EQ(Ask(firebase_store::GetResource("gme")).result, ServerResult::Fail);
    EXPECT_EQ(Read("resource_test"), (engine::Fields{{"GE", 500}}));
}

TEST_F(CloudTest, ReportsAnImpossibleAmountOnce) {
    const auto load = []() -> engine::Task<> { co_await firebase_store::LoadResourceAll(); };
    Finish(load);
    const auto put = [](int amount) {
        const auto step = [=]() -> engine::Task<> {
            const firebase_store::Amounts amounts{{"diamond", amount}};
            EXPECT_EQ(co_await firebase_store::PutAll(amounts), ServerResult::Success);
        };
        Finish(step);
        // Gives a report that follows the change time to reach the server.
        Frames(20);
    };
    put(2000);  // the table names no threshold: nothing is abnormal
    EXPECT_TRUE(Read("abnormal_test").empty());
    json_config::data.Add("abnormal_dia", "1000");
    // Only an amount above the threshold is reported: 1000 is not, 1001 is. The later 5000 must
    // not replace that first report.
    put(1000);
    EXPECT_TRUE(Read("abnormal_test").empty());
    put(1001);
    put(5000);
    EXPECT_EQ(Read("abnormal_test").At("diamond"), engine::Value(1001));
}

TEST_F(CloudTest, RefusesWhoIsNotSignedIn) {
    engine::Auth::SignOut();
    const int calls = userData::count_call_firestore();
    const auto steps = []() -> engine::Task<> {
        const auto game = co_await Games::Set("process", "|||||a", states::time->getNow());
        EXPECT_EQ(game.result, ServerResult::Fail);
        const auto amount = co_await firebase_store::IncreaseResource("gem", 5);
        EXPECT_EQ(amount.result, ServerResult::Fail);
    };
    Finish(steps);
    // The refusal comes before any call is counted.
    EXPECT_EQ(userData::count_call_firestore(), calls);
    EXPECT_TRUE(states::openedWindows.Contains("dialog_system"));
    EXPECT_TRUE(userData_transfer::isBlockedByServerResult);
}

}  // namespace orvanthal
