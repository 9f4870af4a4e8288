/*
 * Tests the play log and the purchase log. A play log carries a time, and the server's copy gives
 * way only to a newer one. Upload packs the saves collected in userData::logs into one document,
 * leaves out old ones that don't fit, and writes again only when a save has been added.
 */
#include "backend/documents/firebase_store_log.h"

#include "app/tool/compressor.h"
#include "backend/CloudTest.h"
#include "backend/documents/firebase_store_log_purchase.h"
#include "platform/json/Json.h"
#include "platform/random/SecureRandom.h"

namespace orvanthal {

using PlayLog = CloudTest;
using std::chrono::hours;

TEST_F(PlayLog, TakesOnlyWhatIsNewerThanTheLastUpload) {
    const DateTime now = states::time->getNow();
    const auto set = [](const char* text, DateTime time) {
        return Ask(firebase_store_log::Set("log", text, time));
    };
    EXPECT_EQ(set("first", now), ServerResult::Success);
    EXPECT_EQ(set("older", now - hours(1)), ServerResult::SkippedDueToNewerServerData);
    EXPECT_EQ(Read("log_test").At("log"), engine::Value("first"));
    EXPECT_EQ(set("newer", now + hours(1)), ServerResult::Success);
    EXPECT_EQ(Read("log_test").At("log"), engine::Value("newer"));
    EXPECT_EQ(Read("log_test").size(), 2u);
    // The time is newer than the stored one, so only the failing service can be the cause of the
    // refusal.
    engine::ServiceLine::FailNext("documents", 1);
    EXPECT_EQ(set("lost", now + hours(2)), ServerResult::Fail);
}

// A collector's saves are large.
TEST_F(PlayLog, SendsTheNewestSavesThatFitAndOnlyOnce) {
    const auto saveOf = [](int minute) {
        // Minute 3 gives 20270105120300, a time written as digits, so minutes must stay below 60.
        // Random letters follow because they pack badly.
        return std::to_string(20270105120000 + minute * 100) + engine::SecureRandom::Letters(30'000);
    };
    const auto upload = [] {
        engine::Task<> sending = firebase_store_log::Upload();
        Seconds(3);
        EXPECT_TRUE(sending.IsDone());
    };
    // Makes 40 saves of about 30,000 letters for each of two keys, some 2.4 million in all, far
    // more than the document may hold.
    for (int minute = 0; minute < 40; ++minute) {
        for (const char* key : {"process", "items"}) userData::logs[key].push_back(saveOf(minute));
    }
    upload();
    const std::string packed = *Read("log_test").At("log").As<std::string>();
    EXPECT_LT(packed.size(), 1'000'000u);
    const engine::Json sent = engine::ReadJson(compressor::DecompressString(packed));
    EXPECT_EQ(sent["items"].size(), 14u);
    EXPECT_EQ(sent["process"].back(), userData::logs["process"].back());

    // Replaces the log with a marker, which an upload without new saves must leave standing.
    Write("log_test", {{"log", "untouched"}});
    upload();
    EXPECT_EQ(Read("log_test").At("log"), engine::Value("untouched"));
    userData::logs["items"].push_back(saveOf(50));
    upload();
    EXPECT_NE(Read("log_test").At("log"), engine::Value("untouched"));
}

TEST_F(PlayLog, NamesEachPurchaseByItsSecondAndPlayer) {
    firebase_store_log_purchase::Purchase purchase;
    // 5006 milliseconds are 5.006 seconds. The document's name stops at the second, while the
    // field keeps the milliseconds.
    purchase.purchaseTime = std::chrono::sys_days{std::chrono::year{2025} / 1 / 2} + hours(3) +
                            std::chrono::minutes(4) + std::chrono::milliseconds(5006);
    purchase.productId = "diamond_100";
    purchase.uid = firebase::uid();
    EXPECT_EQ(Ask(firebase_store_log_purchase::Set(purchase)), ServerResult::Success);
    const auto path = engine::Path("log_purchase_test", "20250102_030405_" + firebase::uid().substr(0, 5));
    const engine::Document document = Ask(engine::DocumentServer::Read(path));
    EXPECT_EQ(document.fields.At("purchaseTimeLocal"), engine::Value("2025-01-02 03:04:05.006"));
}

}  // namespace orvanthal
