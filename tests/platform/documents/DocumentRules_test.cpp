#include "platform/documents/DocumentRules.h"

#include <gtest/gtest.h>

#include "RunTask.h"
#include "platform/documents/DocumentServiceTest.h"
#include "platform/json/Json.h"
#include "platform/random/SecureRandom.h"

using namespace engine;

namespace {

using Kind = DocumentWrite::Kind;

const DocumentCaller studio{"", true};

// The services with the game's real rules.
class DocumentRulesTest : public DocumentServiceTest {
protected:
    // Tries everything with a document of such fields, and names what the service let happen.
    std::string Allowed(const std::string& uid, const DocumentPath& path,
                        const Fields& fields = {{"a", 1}, {"b", 2}}) {
        const std::string first = fields.begin()->first;
        const Fields trimmed{{first, Value::Deleted()}};
        Fields changed = fields;
        if (fields.size() > 1) changed.Set(first, Value::Deleted());
        Fields stored{{first, "x"}};
        if (const Value* owner = fields.Find("uid")) stored.Set("uid", *owner);
        const DocumentCaller caller{uid};
        const DocumentQuery query{{path.begin(), path.end() - 1}, "a", DocumentQuery::Test::Equal, 1};
        std::string allowed;
        const auto attempt = [&](const std::string& word, bool isThere, auto act) {
            Write(studio, {isThere ? Kind::Set : Kind::Delete, path, stored});
            try {
                act();
                if (!allowed.ends_with(word + " ")) allowed += word + " ";
            } catch (const DocumentError& error) {
                EXPECT_EQ(error.reason, DocumentError::Reason::Refused) << error.what();
            }
        };
        attempt("read", true, [&] { Finish(service->Get(caller, path, {})); });
        attempt("count", true, [&] { Finish(service->Count(caller, query)); });
        attempt("find", true, [&] { Finish(service->Find(caller, query)); });
        for (const Kind kind : {Kind::Set, Kind::Merge}) {
            attempt("create", false, [&] { Write(caller, {kind, path, fields}); });
        }
        for (const Kind kind : {Kind::Set, Kind::Merge, Kind::Update}) {
            attempt("change", true, [&] { Write(caller, {kind, path, changed}); });
        }
        attempt("trim", true, [&] { Write(caller, {Kind::Update, path, trimmed}); });
        attempt("delete", true, [&] { Write(caller, {Kind::Delete, path, {}}); });
        if (!allowed.empty()) allowed.pop_back();
        return allowed;
    }
    void Write(const DocumentCaller& caller, const DocumentWrite& write) {
        Finish(service->Commit(caller, {}, {write}));
    }
    template <class Result>
    static Result Finish(Task<Result> task) {
        while (!task.IsDone()) Loop::Step(0.02f);
        return task.await_resume();
    }

    // The hosted service knows one right for both.
    static std::string WhereCountingIsFinding(std::string rights) {
        const size_t count = rights.find("count");
        if (IsEmulated() && count != std::string::npos) rights.insert(count + 5, " find");
        return rights;
    }

    const std::string me = SecureRandom::Letters(28);
    const std::string other = SecureRandom::Letters(28);
    std::unique_ptr<DocumentService> service = MakeService();
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(, DocumentRulesTest, testing::Values("embedded", "emulator"), nameOfService);

TEST_P(DocumentRulesTest, PlayersMayDoWhatTheGameNeedsAndNoMore) {
    struct Case {
        DocumentPath collection;
        const char* own;
        const char* others;
        Fields fields{{"a", 1}, {"b", 2}};
    };
    const Case cases[] = {{{"gamedata"}, "read create change trim", ""},
                          {{"resource"}, "read create change trim", ""},
                          {{"cs_resource"}, "read change trim", ""},
                          {{"abnormal"}, "read create", ""},
                          {{"ban"}, "read", ""},
                          {{"nickname"}, "read count create change trim", "count", {{"nickname", "Ada"}}},
                          {{"post"}, "read trim", ""},
                          {{"log"}, "read create change trim", ""},
                          {{"rank", "boss", "channel", "0", "scores"},
                           "read count create change trim",
                           "count",
                           {{"country", "SE"}, {"uid", me}}},
                          {{"rank_cache", "boss", "channel"}, "read", "read"},
                          {{"admins"}, "", ""},
                          {{"unheard_of"}, "", ""}};
    for (const Case& test : cases) {
        for (const char* build : {"", "_test"}) {
            DocumentPath path = test.collection;
            path.front() += build;
            SCOPED_TRACE(path.front());
            path.push_back(me);
            EXPECT_EQ(Allowed("", path, test.fields), "");
            EXPECT_EQ(Allowed(other, path, test.fields), WhereCountingIsFinding(test.others));
            if (path.front() != "admins") {
                EXPECT_EQ(Allowed(me, path, test.fields), WhereCountingIsFinding(test.own));
            }
            Write(studio, {Kind::Delete, path, {}});
        }
    }
    EXPECT_THROW(Write({me, false}, {Kind::Set, {"admins", me}, {}}), DocumentError);
    EXPECT_EQ(Allowed(me, {"session", me}), "read create change trim");
    EXPECT_EQ(Allowed(other, {"session", me}), "");
    EXPECT_EQ(Allowed(me, {"gamedata", me, "below", me}), "");
    for (const std::string& uid : {std::string(), me}) EXPECT_EQ(Allowed(uid, {"config", me}), "read");
    for (const char* log : {"log_purchase", "log_purchase_test"}) {
        const std::string name = "20250102_030405_" + me.substr(0, 5);
        const Fields purchase{{"productId", "diamond_100"}, {"uid", me}};
        EXPECT_EQ(Allowed(me, {log, name}, purchase), "create change trim");
        EXPECT_EQ(Allowed(other, {log, name}, purchase), "");
        EXPECT_EQ(Allowed("", {log, "20250102_030405_guest"}, purchase), "");
    }
}

// One guest could fill the database otherwise, and the top lists with it.
TEST_P(DocumentRulesTest, PlayersWriteOnlyWhatTheGameWrites) {
    const auto score = [&](const char* stage, const char* channel) {
        return DocumentPath{"rank", stage, "channel", channel, "scores", me};
    };
    const auto log = [&](const std::string& time) {
        return DocumentPath{"log_purchase", time + "_" + me.substr(0, 5)};
    };
    const auto letters = [](size_t count) { return std::string(count, 'x'); };
    struct Case {
        DocumentPath path;
        const char* field;
        Value value;
        bool isAllowed;
    };
    const Case cases[] = {
        {score("tiny", "0"), "score", 150, true},
        {score("tiny", "0"), "score", 151, false},
        {score("boss", "0"), "score", 151, false},
        {score("infinite", "0"), "score", 2147483647, false},
        {score("tiny", "0"), "uid", me, true},
        {score("tiny", "0"), "uid", other, false},
        {score("tiny", "0"), "uid", Value::Deleted(), false},
        {score("tiny", "0"), "score", -1, false},
        {score("tiny", "0"), "score", 5.5, false},
        {score("tiny", "0"), "score", "5", false},
        {score("tiny", "0"), "country", "Unknown", true},
        {score("tiny", "0"), "country", letters(500'000), false},
        {score("tiny", "0"), "updated", Value::ServerTime(), true},
        {score("tiny", "0"), "updated", "now", false},
        {score("tiny", "0"), "more", 1, false},
        {score("infinite", "0"), "score", 1, true},
        {score("unheard_of", "0"), "score", 1, false},
        {score("tiny", "1"), "score", 1, false},
        {{"nickname", me}, "nickname", "두 글자", true},
        {{"nickname", me}, "nickname", letters(101), false},
        {log("20250102_030405"), "failureReason", letters(40), true},
        {log("20250102_030405"), "failureReason", letters(500'000), false},
        {log("20250102_030405"), "uid", me, true},
        {log("20250102_030405"), "uid", other, false},
        {log("20250102_030406"), "uid", Value::Deleted(), false},
        {log("20250102_03040x"), "productId", "a", false},
        {log("20250102_0304050"), "productId", "a", false},
    };
    for (const Case& test : cases) {
        bool isWritten = true;
        Fields fields{{test.field, test.value}};
        if (test.path.front() != "nickname") fields.Add("uid", me);
        try {
            Write({me}, {Kind::Merge, test.path, fields});
        } catch (const DocumentError& error) {
            EXPECT_EQ(error.reason, DocumentError::Reason::Refused) << error.what();
            isWritten = false;
        }
        EXPECT_EQ(isWritten, test.isAllowed)
            << test.path.front() << " " << test.field << " case " << &test - cases;
    }
}

TEST_P(DocumentRulesTest, AnAdminMayDoEverything) {
    Write(studio, {Kind::Set, {"admins", me}, {}});
    EXPECT_EQ(Allowed(me, {"ban", other}), "read count find create change trim delete");
}

TEST(DocumentRules, AMistakeInTheRulesIsNamed) {
    for (const char* text :
         {R"([{"path": "a/*", "player": ["write"]}])", R"([{"path": "a/*", "all": ["read"]}])",
          R"([{"path": "a/*", "player": ["create"], "fields": {"b": "text"}}])"}) {
        EXPECT_THROW(DocumentRules(Json::parse(text)), std::runtime_error) << text;
    }
}
