#include "platform/documents/FirestoreClient.h"

#include <atomic>

#include "RunTask.h"
#include "WebServer.h"
#include "platform/auth/Auth.h"
#include "platform/documents/DocumentServiceTest.h"

using namespace engine;

namespace {

// What becomes of a request on a bad line: gives the answer, or nothing when the line breaks.
using Trick = std::function<std::string(const std::string& request)>;

std::string pass(const std::string& request) {
    const std::string url = EmulatedDocuments::Url();
    return WebServer::PassOn(request, std::stoi(url.substr(url.rfind(':') + 1)));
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
