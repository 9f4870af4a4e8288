#include "platform/documents/Documents.h"

#include <gtest/gtest.h>

#include <cmath>

#include "RunTask.h"
#include "platform/auth/Auth.h"
#include "platform/device/Network.h"
#include "platform/documents/DocumentServer.h"
#include "platform/documents/DocumentServiceTest.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/tasks/Waits.h"
#include "platform/time/Clock.h"

using namespace engine;

namespace {

// A signed-in player with nothing in the service, behind the game's real access rules.
class DocumentsTest : public DocumentServiceTest {
protected:
    DocumentsTest() {
        DocumentService::Use(MakeService());
        RunTask([]() -> Task<> { co_await Auth::SignInAnonymously(); });
        uid = Auth::CurrentUser()->uid;
    }

    template <class Steps>
    static void ExpectError(DocumentError::Reason reason, Steps steps) {
        const auto run = [&]() -> Task<> {
            try {
                co_await steps();
                ADD_FAILURE() << "the call succeeded";
            } catch (const DocumentError& error) {
                EXPECT_EQ(error.reason, reason) << error.what();
            }
        };
        RunTask(run);
    }

    std::string uid;
};

// What a server does by itself, and what only scripts can do to the embedded one.
class EmbeddedDocumentsTest : public DocumentsTest {};

using Reason = DocumentError::Reason;

}  // namespace

INSTANTIATE_TEST_SUITE_P(, DocumentsTest, testing::Values("embedded", "emulator"), nameOfService);
INSTANTIATE_TEST_SUITE_P(, EmbeddedDocumentsTest, testing::Values("embedded"), nameOfService);

TEST_P(DocumentsTest, KeepKindsAndOrder) {
    const int32_t finest = IsEmulated() ? 1000 : 1;  // nanoseconds
    const Fields fields{{"z", 7},
                        {"a", 7.0},
                        {"text", "it's \"odd\" | {x}"},
                        {"flag", true},
                        {"none", Value::Null()},
                        {"time", Timestamp{1700000000, 5 * finest}},
                        {"list", Value::List{1, "two", Value::Map{{"inner", 3.5}}}},
                        {"long", std::string(200000, 'x')}};
    const auto steps = [&]() -> Task<> {
        co_await Documents::Set(Path("gamedata", uid), fields);
        const Document document = co_await Documents::Get(Path("gamedata", uid));
        EXPECT_TRUE(document.fields == fields);
    };
    RunTask(steps);
}

TEST_P(DocumentsTest, MergeUpdateAndDeleteFields) {
    const Fields first{{"a", 1}, {"b", 2}};
    const Fields second{{"a", Value::Deleted()}, {"now", Value::ServerTime()}};
    const auto steps = [&]() -> Task<> {
        co_await Documents::Merge(Path("gamedata", uid), first);
        co_await Documents::Update(Path("gamedata", uid), second);
        const Document document = co_await Documents::Get(Path("gamedata", uid));
        EXPECT_FALSE(document.fields.Contains("a"));
        EXPECT_EQ(document.fields.At("b"), Value(2));
        EXPECT_NE(document.fields.At("now").As<Timestamp>(), nullptr);
    };
    RunTask(steps);
    ExpectError(Reason::Missing, [&] { return Documents::Update({"log", uid}, {{"a", 1}}); });
}

TEST_P(DocumentsTest, ATransactionCanReadSingleFields) {
    const Fields all{{"log", std::string(100'000, 'x')}, {"log-1_updated", 7}, {"more", true}};
    const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
        const FieldNames names{"log-1_updated", "missing"};
        const Document document = co_await transaction.Get(Path("log", uid), names);
        EXPECT_TRUE(document.exists);
        EXPECT_EQ(document.fields, (Fields{{"log-1_updated", 7}}));
        transaction.Merge({"log", uid}, {{"more", false}});
    };
    const auto steps = [&]() -> Task<> {
        co_await Documents::Set(Path("log", uid), all);
        co_await Documents::Transact(body);
        const Document document = co_await Documents::Get(Path("log", uid));
        EXPECT_EQ(document.fields.size(), 3u);
    };
    RunTask(steps);
}

TEST_P(DocumentsTest, TheServiceChecksRights) {
    ExpectError(Reason::Refused, [] { return Documents::Get({"gamedata", "somebody"}); });
    ExpectError(Reason::Refused, [&] { return Documents::Set({"ban", uid}, {{"blocked", false}}); });
    ExpectError(Reason::Refused, [] { return Documents::Set({"config", "live"}, {{"VERSION_MIN", 0}}); });
    const DocumentWrite promotion{DocumentWrite::Kind::Set, {"admins", uid}, {{"since", 2026}}};
    const Fields ban{{"blocked", true}};
    const auto steps = [&]() -> Task<> {
        co_await DocumentServer::Write(promotion);
        co_await Documents::Set(Path("ban", "somebody"), ban);
    };
    RunTask(steps);
    Auth::SignOut();
    ExpectError(Reason::Refused, [&] { return Documents::Get({"gamedata", uid}); });
}

TEST_P(DocumentsTest, TwoTransactionsOnOneWalletLoseNothing) {
    const auto add = [&](int amount) -> Task<> {
        const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
            const Document wallet = co_await transaction.Get(Path("resource", uid));
            const Value* gems = wallet.fields.Find("GM");
            co_await NextFrame();  // time for the other one
            transaction.Merge({"resource", uid}, {{"GM", (gems ? *gems->As<int64_t>() : 0) + amount}});
        };
        co_await Documents::Transact(body);
    };
    const auto steps = [&]() -> Task<> {
        Task<> first = add(1);
        Task<> second = add(10);
        Task<> third = add(100);
        co_await first;
        co_await second;
        co_await third;
        const Document wallet = co_await Documents::Get(Path("resource", uid));
        EXPECT_EQ(wallet.fields.At("GM"), Value(111));
    };
    RunTask(steps);
}

TEST_P(DocumentsTest, ATransactionRunsAgainWhenWhatItOnlyReadHasChanged) {
    const DocumentWrite change{DocumentWrite::Kind::Set, {"session", uid}, {{"device_id", "other"}}};
    std::vector<bool> seen;
    const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
        const Document session = co_await transaction.Get(Path("session", uid));
        seen.push_back(session.exists);
        if (seen.size() == 1) co_await DocumentServer::Write(change);
        transaction.Merge({"gamedata", uid}, {{"runs", std::ssize(seen)}});
    };
    const auto steps = [&]() -> Task<> {
        co_await Documents::Transact(body);
        const Document save = co_await Documents::Get(Path("gamedata", uid));
        EXPECT_EQ(save.fields.At("runs"), Value(2));
    };
    RunTask(steps);
    EXPECT_EQ(seen, (std::vector<bool>{false, true}));
}

TEST_P(DocumentsTest, AFailedTransactionWritesNothing) {
    const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
        transaction.Set({"gamedata", uid}, {{"mail", "x"}});
        transaction.Update({"log", uid}, {{"missing", 1}});
        co_return;
    };
    ExpectError(Reason::Missing, [&] { return Documents::Transact(body); });
    const auto steps = [&]() -> Task<> {
        EXPECT_FALSE((co_await Documents::Get(Path("gamedata", uid))).exists);
    };
    RunTask(steps);
}

TEST_P(EmbeddedDocumentsTest, TopListsFollowTheScores) {
    const auto steps = [&]() -> Task<> {
        for (int i = 0; i < 25; ++i) {
            const std::string player = "player" + std::to_string(i);
            const DocumentWrite score{DocumentWrite::Kind::Set,
                                      {"rank", "tiny", "channel", "0", "scores", player},
                                      {{"uid", player}, {"nickname", "'; DROP"}, {"score", i * 10}}};
            co_await DocumentServer::Write(score);
        }
        const DocumentWrite oddity{DocumentWrite::Kind::Set,
                                   {"rank", "tiny", "channel", "0", "scores", uid},
                                   {{"score", "higher than any number"}}};
        co_await DocumentServer::Write(oddity);
        DocumentQuery better;
        better.collection = Path("rank", "tiny", "channel", "0", "scores");
        better.field = "score";
        better.test = DocumentQuery::Test::Greater;
        better.value = 100;
        EXPECT_EQ(co_await Documents::Count(better), 14);
        const Document top = co_await Documents::Get(Path("rank_cache", "tiny", "channel", "0"));
        const auto& list = *top.fields.At("top10").As<Value::List>();
        EXPECT_EQ(list.size(), 20u);
        EXPECT_EQ(list[0].As<Value::Map>()->At("score"), Value(240));
    };
    RunTask(steps);
}

TEST_P(DocumentsTest, ListenersHearOfOtherDevices) {
    std::vector<bool> seen;
    DocumentListener listener = Documents::Listen(
        {"session", uid}, [&](const Document& document) { seen.push_back(document.exists); });
    const DocumentWrite change{DocumentWrite::Kind::Set, {"session", uid}, {{"device_id", "other"}}};
    const auto steps = [&]() -> Task<> {
        while (seen.empty()) co_await NextFrame();
        co_await DocumentServer::Write(change);
        const double written = Clock::RealNow();
        while (seen.size() < 2) co_await NextFrame();
        EXPECT_LT(Clock::RealNow() - written, 12);  // seconds for which two devices may play one account
        listener.Stop();
        co_await DocumentServer::Write(change);
        co_await WaitRealSeconds(0.1f);
    };
    RunTask(steps);
    EXPECT_EQ(seen, (std::vector<bool>{false, true}));
}

TEST_P(DocumentsTest, TroubleOnTheWayIsAnError) {
    Network::SetCut(true);
    ExpectError(Reason::Offline, [&] { return Documents::Get({"gamedata", uid}); });
    Network::SetCut(false);
    const char* line = IsEmulated() ? "downloads" : "documents";
    ServiceLine::FailNext(line, 100);
    ExpectError(Reason::Failed, [&] { return Documents::Get({"gamedata", uid}); });
    ServiceLine::FailNext(line, 0);
    RunTask([&]() -> Task<> { co_await Documents::Get(Path("gamedata", uid)); });
}

TEST_P(DocumentsTest, ManyTransactionsAtOnceAllComeThrough) {
    const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
        const Document wallet = co_await transaction.Get(Path("resource", uid));
        const Value* gems = wallet.fields.Find("GM");
        transaction.Merge({"resource", uid}, {{"GM", (gems ? *gems->As<int64_t>() : 0) + 1}});
    };
    const auto steps = [&]() -> Task<> {
        std::vector<Task<>> running;
        for (int i = 0; i < 60; ++i) running.push_back(Documents::Transact(body));
        for (Task<>& task : running) co_await task;
        const Document wallet = co_await Documents::Get(Path("resource", uid));
        EXPECT_EQ(wallet.fields.At("GM"), Value(60));
    };
    RunTask(steps);
}

TEST_P(DocumentsTest, ARefusedWriteTakesItsTransactionAlong) {
    const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
        transaction.Set({"gamedata", uid}, {{"mail", "x"}});
        transaction.Set({"ban", uid}, {{"blocked", false}});
        co_return;
    };
    ExpectError(Reason::Refused, [&] { return Documents::Transact(body); });
    const auto steps = [&]() -> Task<> {
        EXPECT_FALSE((co_await Documents::Get(Path("gamedata", uid))).exists);
    };
    RunTask(steps);
}

TEST_P(EmbeddedDocumentsTest, AStoppedListenerHearsNothingThatWasOnItsWay) {
    Network::SetDelay(100);
    int heard = 0;
    DocumentListener listener = Documents::Listen({"session", uid}, [&](const Document&) { ++heard; });
    const DocumentWrite change{DocumentWrite::Kind::Set, {"session", uid}, {{"device_id", "other"}}};
    const auto steps = [&]() -> Task<> {
        co_await DocumentServer::Write(change);
        co_await DocumentServer::Write(change);
        listener.Stop();
        co_await WaitRealSeconds(110);
    };
    RunTask(steps);
    EXPECT_EQ(heard, 0);
}

TEST_P(EmbeddedDocumentsTest, AListenerCatchesUpWhenTheLineIsBack) {
    Network::SetCut(true);
    std::optional<Document> heard;
    const DocumentListener listener =
        Documents::Listen({"session", uid}, [&](const Document& document) { heard = document; });
    const DocumentWrite change{DocumentWrite::Kind::Set, {"session", uid}, {{"device_id", "other"}}};
    const auto steps = [&]() -> Task<> {
        co_await DocumentServer::Write(change);
        co_await WaitRealSeconds(3);
        EXPECT_FALSE(heard);
        Network::SetCut(false);
        while (!heard) co_await NextFrame();
        EXPECT_TRUE(heard->exists);
    };
    RunTask(steps);
}

TEST_P(DocumentsTest, AWriteOnItsWayIsStillItsWritersAfterASignOut) {
    Network::SetDelay(1);
    Task<> saving = Documents::Set({"gamedata", uid}, {{"process", "the last"}});
    Auth::SignOut();
    RunTask([&] { return std::move(saving); });
}

TEST_P(DocumentsTest, WhatCouldNotBeReadAgainIsNotWritten) {
    for (const Value& value :
         {Value(std::nan("")), Value(Value::List{HUGE_VAL}), Value(Value::List{Value::Deleted()}),
          Value(Value::Map{{"now", Value::ServerTime()}})}) {
        ExpectError(Reason::Failed,
                    [&] { return Documents::Set({"gamedata", uid}, {{"a", 1}, {"b", value}}); });
    }
    for (const DocumentPath& path : {DocumentPath{}, Path("gamedata"), Path("config", "")}) {
        ExpectError(Reason::Failed, [&] { return Documents::Get(path); });
    }
    const Documents::Body lateRead = [&](DocumentTransaction& transaction) -> Task<> {
        transaction.Set({"gamedata", uid}, {{"a", 1}});
        co_await transaction.Get(Path("gamedata", uid));
    };
    ExpectError(Reason::Failed, [&] { return Documents::Transact(lateRead); });
    RunTask([&]() -> Task<> { EXPECT_FALSE((co_await Documents::Get(Path("gamedata", uid))).exists); });
}

TEST_P(DocumentsTest, QuestionsKeepKindsApartAndBindTheirWords) {
    const auto steps = [&]() -> Task<> {
        const DocumentWrite promotion{DocumentWrite::Kind::Set, {"admins", uid}, {}};
        co_await DocumentServer::Write(promotion);
        const Fields gems{{"b", 5},
                          {"a", 5},
                          {"c", 7.5},
                          {"d", "9"},
                          {"e", "x' OR '1'='1"},
                          {"f", 1},
                          {"g", Value::List{9}},
                          {"h", true}};
        for (const auto& [name, amount] : gems) {
            const Fields fields{{"G'E", amount}};
            co_await Documents::Set(Path("resource", name), fields);
        }
        using Test = DocumentQuery::Test;
        const std::pair<DocumentQuery, std::string> cases[] = {
            {{{"resource"}, "G'E", Test::AtLeast, 5, true}, "cba"},
            {{{"resource"}, "G'E", Test::AtLeast, 0, true, 2}, "cb"},
            {{{"resource"}, "G'E", Test::Greater, 5}, "c"},
            {{{"resource"}, "G'E", Test::Equal, 9}, ""},
            {{{"resource"}, "G'E", Test::Equal, "x' OR '1'='1"}, "e"},
            {{{"resource"}, "G'E", Test::Equal, "9 "}, ""},
            {{{"resource"}, "G'E", Test::Any, {}, true}, "edcbaf"},
            {{{"resource"}, "none", Test::Any, {}}, ""}};
        for (const auto& [query, expected] : cases) {
            const std::vector<Document> found = co_await Documents::Find(query);
            std::string names;
            for (const Document& document : found) names += document.path.back();
            EXPECT_EQ(names, expected);
            if (query.limit == 0) {
                EXPECT_EQ(co_await Documents::Count(query), std::ssize(expected));
            }
        }
    };
    RunTask(steps);
}

// Coupon codes and the marks of their use come from players.
TEST_P(DocumentsTest, NamesMayHoldAnyLetters) {
    const std::string names[] = {"A/B", "..",      "__A__",  "~A",  "50%",
                                 "%2F", "a b?#&+", "`\"'\\", "1.x", "쿠폰 ü"};
    const auto steps = [&]() -> Task<> {
        for (const std::string& name : names) {
            const DocumentWrite coupon{DocumentWrite::Kind::Set, Path("coupon", name), {{"is", name}}};
            co_await DocumentServer::Write(coupon);
            const Fields mark{{"coupon_" + name, 1}, {name + "!", 2}};
            co_await Documents::Merge(Path("resource", uid), mark);
            const Fields unmark{{name + "!", Value::Deleted()}};
            co_await Documents::Update(Path("resource", uid), unmark);
        }
        for (const std::string& name : names) {
            const Document coupon = co_await Documents::Get(Path("coupon", name));
            EXPECT_EQ(coupon.fields.At("is"), Value(name));
        }
        const Document wallet = co_await Documents::Get(Path("resource", uid));
        EXPECT_EQ(wallet.fields.size(), std::size(names));
        for (const std::string& name : names) EXPECT_TRUE(wallet.fields.Contains("coupon_" + name));

        const DocumentPath scores = Path("rank", "stage 1/2", "channel", uid, "scores");
        const DocumentWrite score{DocumentWrite::Kind::Set,
                                  Path("rank", "stage 1/2", "channel", uid, "scores", "A/B"),
                                  {{"score", 5}}};
        co_await DocumentServer::Write(score);
        const DocumentWrite promotion{DocumentWrite::Kind::Set, {"admins", uid}, {}};
        co_await DocumentServer::Write(promotion);
        const DocumentQuery any{scores, "score", DocumentQuery::Test::Any, {}};
        const std::vector<Document> found = co_await Documents::Find(any);
        EXPECT_EQ(found.size(), 1u);
        for (const Document& document : found) EXPECT_EQ(document.path, score.path);
    };
    RunTask(steps);
}

// A ban "until the year 9999" must not turn into one that has run out.
TEST(Timestamp, FarTimesStayFar) {
    const auto today = Timestamp{1'800'000'000, 0}.ToPoint();
    EXPECT_GT((Timestamp{253'402'300'799, 0}.ToPoint()), today);
    EXPECT_LT((Timestamp{-62'135'596'800, 0}.ToPoint()), today);
}
