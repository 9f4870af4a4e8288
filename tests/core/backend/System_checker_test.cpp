/*
 * Tests the rules that decide who may play: a ban's mark and end, the pause between two looks for
 * a ban, and the server switches with their list of testers. Each test puts a document, a
 * preference or a configs value in place, runs one check, and compares its answer, the firestore
 * calls it cost or the switch it leaves behind. Calls build on what earlier ones left, so the
 * order of the lines within a test matters.
 */
#include "backend/System_checker.h"

#include "app/config/configs.h"
#include "app/tool/tool.h"
#include "backend/CloudTest.h"
#include "backend/documents/firebase_store_ban.h"
#include "platform/preferences/Preferences.h"
#include "platform/time/WorldTime.h"

namespace orvanthal {
namespace {

using engine::Timestamp;
using engine::Value;
using std::chrono::hours;

class Rules : public CloudTest {
protected:
    // Takes the difference of a running counter, so calls made earlier in the test don't count.
    static int ReadsOf(engine::Task<> (*check)()) {
        const int before = userData::count_call_firestore();
        Finish(check);
        return userData::count_call_firestore() - before;
    }
};

}  // namespace

TEST_F(Rules, BansByMarkUntilTheirEnd) {
    const Timestamp past = Timestamp::From(engine::WorldTime::Now() - hours(1));
    const Timestamp future = Timestamp::From(engine::WorldTime::Now() + hours(1));
    struct Case {
        const char* name;
        engine::Fields ban;
        bool isBanned;
    };
    const Case cases[] = {
        {"a flag", {{"blocked", true}}, true},
        {"a number", {{"blocked", 5}}, true},
        {"a word", {{"blocked", "true"}}, true},
        {"a number in words", {{"blocked", "1"}}, true},
        {"a flag that is off", {{"blocked", false}}, false},
        {"zero", {{"blocked", 0}}, false},
        {"another word", {{"blocked", "yes"}}, false},
        {"no mark", {{"resistered", past}}, false},
        {"still on", {{"blocked", true}, {"expireAt", future}}, true},
        {"over", {{"blocked", true}, {"expireAt", past}}, false},
    };
    // Has to come before the loop, while the player has no ban document yet.
    EXPECT_EQ(Ask(firebase_store_ban::Check(firebase::uid())).result, ServerResult::NoData);
    for (const Case& one : cases) {
        Write("ban_test", one.ban);
        const auto answer = Ask(firebase_store_ban::Check(firebase::uid()));
        EXPECT_EQ(answer.result, ServerResult::Success) << one.name;
        EXPECT_EQ(answer.isBanned, one.isBanned) << one.name;
    }
}

TEST_F(Rules, LookForABanEveryTenMinutesAtMost) {
    EXPECT_EQ(ReadsOf(System_checker::Check_userBan), 1);
    EXPECT_EQ(ReadsOf(System_checker::Check_userBan), 0);
    // Moves the stored time of the last look instead of waiting. With a pause of 600 seconds, 590
    // is still too early and 610 is late enough.
    const auto lastReadBefore = [](int seconds) {
        engine::Preferences::Set("checktime_ban_user",
                                 tool::DateTimeToStr(states::time->getNow() - std::chrono::seconds(seconds)));
        return ReadsOf(System_checker::Check_userBan);
    };
    EXPECT_EQ(lastReadBefore(590), 0);
    EXPECT_EQ(lastReadBefore(610), 1);
    EXPECT_EQ(lastReadBefore(-3600), 0) << "a time to come";
}

TEST_F(Rules, LetTestersPassWhenTheServersAreClosed) {
    struct Case {
        std::string testers;
        bool isBreak, isKick, mayPlay;
    };
    const std::string uid = firebase::uid();
    // The last two rows differ only in the player's uid, so the list alone lets a tester past both
    // switches.
    const Case cases[] = {{"", false, false, true},
                          {"", true, false, false},
                          {"", false, true, false},
                          {"somebody", true, true, false},
                          {"somebody," + uid, true, true, true}};
    for (const Case& one : cases) {
        configs::USER_SERVER_FREE = one.testers;
        configs::IS_BREAKTIME = one.isBreak;
        configs::IS_KICK_USERS_ALL = one.isKick;
        EXPECT_EQ(Ask(System_checker::Init()), one.mayPlay) << one.testers << one.isBreak << one.isKick;
    }
}

TEST_F(Rules, KeepASwitchThatTheServerDoesNotName) {
    Write(engine::Path("config", "test"), {});
    configs::IS_BREAKTIME = true;
    EXPECT_TRUE(Ask(System_checker::Check_breaktime()));
    // As a listed tester the player gets false, and the switch itself is cleared too.
    configs::USER_SERVER_FREE = firebase::uid();
    EXPECT_FALSE(Ask(System_checker::Check_breaktime()));
    EXPECT_FALSE(configs::IS_BREAKTIME);
}

}  // namespace orvanthal
