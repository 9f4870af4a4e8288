#include "platform/documents/FirestoreClient.h"

#include <atomic>

#include "RunTask.h"
#include "WebServer.h"
#include "platform/auth/Auth.h"
#include "platform/documents/DocumentServiceTest.h"
#include "platform/tasks/Waits.h"

using namespace engine;

namespace {

// What becomes of a request on a bad line: gives the answer, or nothing when the line breaks.
using Trick = std::function<std::string(const std::string& request)>;

std::string pass(const std::string& request) {
    return WebServer::PassOn(request, WebServer::PortOf(EmulatedDocuments::Url()));
}

class FirestoreClientTest : public DocumentServiceTest {
protected:
    // Adds a gem to the wallet over a line that plays tricks. Gives the error, if there was one.
    static std::string AddGem(const DocumentPath& wallet, const std::vector<Trick>& tricks) {
        const WebServer line({}, [&](size_t number, const std::string& request) {
            return number < tricks.size() ? tricks[number](request) : pass(request);
        });
        DocumentService::Use(std::make_unique<EmulatedDocuments>(line.url));
        std::string problem;
        const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
            const Document document = co_await transaction.Get(wallet);
            const Value* gems = document.fields.Find("GE");
            transaction.Merge(wallet, {{"GE", (gems ? *gems->As<int64_t>() : 0) + 1}});
        };
        const auto steps = [&]() -> Task<> {
            try {
                co_await Documents::Transact(body);
            } catch (const DocumentError& error) {
                problem = error.what();
            }
        };
        RunTask(steps);
        return problem;
    }
};

Trick trouble(const std::string& status, const std::string& text) {
    const std::string body = R"([{"error":{"status":")" + status + R"(","message":")" + text + R"("}}])";
    return [body](const std::string&) { return WebServer::Answer{"400 Bad Request", body}.Text(); };
}

// The service says here what its emulator never does.
class FirestoreWords : public testing::Test {
protected:
    FirestoreWords() { Files::SetDataFolder(folder.path); }

    // With a player whose token is "first", until the service refuses that.
    static void Use(const WebServer& server) {
        for (const char* address :
             {"firebase_documents_address", "firebase_identity_address", "firebase_token_address"}) {
            Settings::Replace(address, server.url);
        }
        Settings::Replace("firebase_project", "towers");
        RunTask([]() -> Task<> { co_await Auth::SignInAnonymously(); });
    }
    static bool Asks(const std::string& request, const char* what) {
        return request.find(what) != std::string::npos;
    }
    static std::string Token(const char* name) {
        return unsignedToken(R"({"aud":"towers","auth_time":0,"name":")" + std::string(name) + "\"}");
    }
    static std::string SignUp() {
        return WebServer::Answer{.body =
                                     R"({"localId":"ada","expiresIn":"3600","refreshToken":"r","idToken":")" +
                                     Token("first") + "\"}"}
            .Text();
    }
    static std::string Refusal(const char* status, const char* text) {
        return WebServer::Answer{"403 Forbidden", R"({"error":{"status":")" + std::string(status) +
                                                      R"(","message":")" + text + "\"}}"}
            .Text();
    }
    // How the call ends, in words; empty when all goes well.
    template <class Call>
    static std::string EndOf(Call call) {
        std::string end;
        const auto steps = [&]() -> Task<> {
            try {
                co_await call();
            } catch (const DocumentError& error) {
                end = error.what();
            }
        };
        RunTask(steps);
        return end;
    }

    TemporaryFolder folder;
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(, FirestoreClientTest, testing::Values("emulator"), nameOfService);

TEST_P(FirestoreClientTest, ABadLineNeverMakesAChangeTwice) {
    const Trick loseRequest = [](const std::string&) { return ""; };
    const Trick loseAnswer = [](const std::string& request) {
        pass(request);
        return "";
    };
    struct Case {
        std::vector<Trick> tricks;  // the first request reads, the next one writes
        std::string problem;
    };
    const Case cases[] = {{{loseRequest}, ""},
                          {{loseAnswer}, ""},
                          {{pass, loseRequest}, ""},
                          {{pass, loseAnswer}, "the answer was lost"},
                          {{pass, trouble("ABORTED", "busy")}, ""},
                          {{pass, trouble("UNAVAILABLE", "busy")}, ""},
                          {{pass, trouble("FAILED_PRECONDITION", "somebody was faster")}, ""}};
    RunTask([]() -> Task<> { co_await Auth::SignInAnonymously(); });
    const DocumentPath wallet = Path("resource", Auth::CurrentUser()->uid);
    int64_t gems = 0;
    for (const auto& [tricks, problem] : cases) {
        const std::string said = AddGem(wallet, tricks);
        EXPECT_EQ(said.substr(0, said.find(':')), problem) << gems;
        const auto look = [&]() -> Task<> {
            const Document document = co_await Documents::Get(wallet);
            EXPECT_EQ(document.fields.At("GE"), Value(++gems));
        };
        DocumentService::Use(MakeService());
        RunTask(look);
    }
}

// It might undo what was written in between.
TEST_P(FirestoreClientTest, AChangeThatReadNothingIsSentOnce) {
    std::atomic<size_t> sent = 0;
    const WebServer line({}, [&](size_t, const std::string&) {
        ++sent;
        return "";
    });
    DocumentService::Use(std::make_unique<EmulatedDocuments>(line.url));
    const auto steps = []() -> Task<> {
        const Fields gems{{"GE", 1}};
        EXPECT_THROW(co_await Documents::Merge(Path("resource", "me"), gems), DocumentError);
    };
    RunTask(steps);
    EXPECT_EQ(sent, 1u);
}

// It would pass for a player without a save.
TEST_P(FirestoreClientTest, AReadThatBreaksOffIsNoMissingDocument) {
    const WebServer::Answer broken{.body = R"([{"error":{"status":"UNAVAILABLE","message":"busy"}}])"};
    const WebServer line({broken, broken});
    DocumentService::Use(std::make_unique<EmulatedDocuments>(line.url));
    const auto steps = []() -> Task<> {
        EXPECT_THROW(co_await Documents::Get(Path("gamedata", "me")), DocumentError);
    };
    RunTask(steps);
}

TEST_F(FirestoreWords, AGapOfSecondsIsBridgedWhereARepeatDoesNoHarm) {
    std::atomic<int> gap = 0;  // so many requests are lost
    const auto read = [] { return Documents::Get(Path("gamedata", "ada")); };
    const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
        co_await transaction.Get(Path("resource", "ada"));
        transaction.Set(Path("resource", "ada"), {{"GE", 1}});
        gap = 5;
    };
    const auto change = [&] { return Documents::Transact(body); };
    const auto blindWrite = [] { return Documents::Set(Path("log", "ada"), {{"a", 1}}); };
    const WebServer server({}, [&](size_t, const std::string& request) -> std::string {
        if (Asks(request, "accounts:signUp")) return SignUp();
        if (--gap >= 0) return "";
        if (Asks(request, ":commit")) return WebServer::Answer{.body = R"({"writeResults":[{}]})"}.Text();
        return WebServer::Answer{.body = R"([{"missing":"it"}])"}.Text();
    });
    Use(server);
    gap = 5;
    EXPECT_EQ(EndOf(read), "");
    EXPECT_EQ(EndOf(change), "");
    gap = 1;
    EXPECT_NE(EndOf(blindWrite), "") << "it might undo what was written in between";
    gap = 1000;
    EXPECT_NE(EndOf(read), "");
    EXPECT_GT(gap, 990) << "the player waits for an answer";
}

TEST_F(FirestoreWords, WhatNeverLeftTheDeviceIsSentAgain) {
    const std::string url = WebServer({}).url;  // nobody answers there any more
    DocumentService::Use(std::make_unique<FirestoreClient>(url, "towers"));
    std::optional<WebServer> server;
    const auto steps = [&]() -> Task<> {
        const Fields fields{{"a", 1}};
        Task<> writing = Documents::Set(Path("log", "ada"), fields);
        co_await WaitRealSeconds(3);
        server.emplace(std::vector<WebServer::Answer>{{.body = R"({"writeResults":[{}]})"}},
                       WebServer::Answering(), WebServer::PortOf(url));
        co_await writing;
    };
    RunTask(steps);
}

TEST_F(FirestoreWords, ARefusedTokenIsReplacedOnceForAllCalls) {
    std::atomic<int> renewals = 0;
    std::atomic<bool> isNewOneRefused = false;
    const WebServer server({}, [&](size_t, const std::string& request) {
        if (Asks(request, "accounts:signUp")) return SignUp();
        if (Asks(request, "/v1/token")) {
            const std::string name = "new" + std::to_string(++renewals);
            return WebServer::Answer{.body = R"({"expires_in":"3600","refresh_token":"r","id_token":")" +
                                             Token(name.c_str()) + "\"}"}
                .Text();
        }
        const bool isRefused = isNewOneRefused || Asks(request, Token("first").c_str());
        if (isRefused) return Refusal("UNAUTHENTICATED", "Missing or invalid authentication.");
        if (Asks(request, ":commit")) return WebServer::Answer{.body = R"({"writeResults":[{}]})"}.Text();
        return WebServer::Answer{.body = R"([{"missing":"it"}])"}.Text();
    });
    Use(server);
    const auto calls = []() -> Task<> {
        const Fields fields{{"a", 1}};
        Task<Document> one = Documents::Get(Path("gamedata", "ada"));
        Task<Document> other = Documents::Get(Path("resource", "ada"));
        Task<> writing = Documents::Merge(Path("log", "ada"), fields);
        co_await one;
        co_await other;
        co_await writing;
    };
    EXPECT_EQ(EndOf(calls), "");
    EXPECT_EQ(renewals, 1);
    isNewOneRefused = true;
    const std::string end = EndOf([] { return Documents::Get(Path("gamedata", "ada")); });
    EXPECT_EQ(end.find("rules"), std::string::npos) << end;
    EXPECT_EQ(renewals, 2);
}

TEST_F(FirestoreWords, OnlyAResultForEachWriteMeansThatItIsWritten) {
    const std::pair<const char*, const char*> cases[] = {
        {"{}", "the answer was lost"},
        {R"({"writeResults":[]})", "the answer was lost"},
        {"<html>Welcome to our hotel!</html>", "the answer was lost"},
        {R"({"writeResults":[{}]})", ""}};
    std::string body;
    const WebServer server({}, [&](size_t, const std::string& request) {
        return Asks(request, "accounts:signUp") ? SignUp() : WebServer::Answer{.body = body}.Text();
    });
    Use(server);
    for (const auto& [answer, problem] : cases) {
        body = answer;
        const std::string end = EndOf([] { return Documents::Merge(Path("log", "ada"), {{"a", 1}}); });
        EXPECT_EQ(end.substr(0, end.find(':')), problem) << answer;
    }
}

TEST_F(FirestoreWords, ARefusalNamesWhatIsToMend) {
    const std::pair<const char*, const char*> cases[] = {
        {"Missing or insufficient permissions.", "firestore.rules"},
        {"Permission denied on resource project towers.", "must be the project's ID"}};
    std::string text;
    const WebServer server({}, [&](size_t, const std::string& request) {
        return Asks(request, "accounts:signUp") ? SignUp() : Refusal("PERMISSION_DENIED", text.c_str());
    });
    Use(server);
    for (const auto& [refusal, advice] : cases) {
        text = refusal;
        const std::string end = EndOf([] { return Documents::Get(Path("config", "live")); });
        EXPECT_NE(end.find(advice), std::string::npos) << end;
    }
}

TEST_F(FirestoreWords, ACountWithoutANumberIsAnErrorOfItsOwn) {
    const char* body = R"([{"result":{"aggregateFields":{"count":{"nullValue":null}}}}])";
    const WebServer server({}, [&](size_t, const std::string& request) {
        return Asks(request, "accounts:signUp") ? SignUp() : WebServer::Answer{.body = body}.Text();
    });
    Use(server);
    const DocumentQuery all{.collection = {"rank"}, .field = "score", .value = {}};
    EXPECT_EQ(EndOf([&] { return Documents::Count(all); }), "a count without a number");
}
