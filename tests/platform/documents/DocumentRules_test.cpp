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
    // Tries everything with a document, and names what the service let happen.
    std::string Allowed(const std::string& uid, const DocumentPath& path) {
        const DocumentCaller caller{uid};
        const DocumentQuery query{{path.begin(), path.end() - 1}, "a", DocumentQuery::Test::Equal, 1};
        std::string allowed;
        const auto attempt = [&](const std::string& word, bool isThere, auto act) {
            Write(studio, {isThere ? Kind::Set : Kind::Delete, path, {{"a", 1}}});
            try {
                act();
                if (!allowed.ends_with(word + " ")) allowed += word + " ";
            } catch (const DocumentError& error) {
                EXPECT_EQ(error.reason, DocumentError::Reason::Refused) << error.what();
            }
        };
        attempt("read", true, [&] { Finish(service->Get(caller, path)); });
        attempt("count", true, [&] { Finish(service->Count(caller, query)); });
        attempt("find", true, [&] { Finish(service->Find(caller, query)); });
        for (const Kind kind : {Kind::Set, Kind::Merge}) {
            attempt("create", false, [&] { Write(caller, {kind, path, {{"a", 2}}}); });
        }
        for (const Kind kind : {Kind::Set, Kind::Merge, Kind::Update}) {
            attempt("change", true,
                    [&] { Write(caller, {kind, path, {{"a", Value::Deleted()}, {"b", 2}}}); });
        }
        attempt("trim", true, [&] { Write(caller, {Kind::Update, path, {{"a", Value::Deleted()}}}); });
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
    };
    const Case cases[] = {
        {{"gamedata"}, "read create change trim", ""},
        {{"resource"}, "read create change trim", ""},
        {{"cs_resource"}, "read change trim", ""},
        {{"abnormal"}, "read create", ""},
        {{"ban"}, "read", ""},
        {{"nickname"}, "read count create change trim", "count"},
        {{"post"}, "read trim", ""},
        {{"log"}, "read create change trim", ""},
        {{"rank", "boss", "channel", "0", "scores"}, "read count create change trim", "count"},
        {{"rank_cache", "boss", "channel"}, "read", "read"},
        {{"admins"}, "", ""},
        {{"unheard_of"}, "", ""}};
    for (const Case& test : cases) {
        for (const char* build : {"", "_test"}) {
            DocumentPath path = test.collection;
            path.front() += build;
            SCOPED_TRACE(path.front());
            path.push_back(me);
            EXPECT_EQ(Allowed("", path), "");
            EXPECT_EQ(Allowed(other, path), WhereCountingIsFinding(test.others));
            if (path.front() != "admins") {
                EXPECT_EQ(Allowed(me, path), WhereCountingIsFinding(test.own));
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
        EXPECT_EQ(Allowed(me, {log, name}), "create change trim");
        EXPECT_EQ(Allowed(other, {log, name}), "");
        EXPECT_EQ(Allowed("", {log, "20250102_030405_guest"}), "");
    }
}

TEST_P(DocumentRulesTest, AnAdminMayDoEverything) {
    Write(studio, {Kind::Set, {"admins", me}, {}});
    EXPECT_EQ(Allowed(me, {"ban", other}), "read count find create change trim delete");
}

TEST(DocumentRules, AMistakeInTheRulesIsNamed) {
    for (const char* text :
         {R"([{"path": "a/*", "player": ["write"]}])", R"([{"path": "a/*", "all": ["read"]}])"}) {
        EXPECT_THROW(DocumentRules(Json::parse(text)), std::runtime_error) << text;
    }
}
