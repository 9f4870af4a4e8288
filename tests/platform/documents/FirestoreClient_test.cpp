#include "platform/documents/FirestoreClient.h"

#include "RunTask.h"
#include "platform/auth/Auth.h"
#include "platform/documents/DocumentServiceTest.h"
#include "platform/documents/Middleman.h"

using namespace engine;

namespace {

using Trick = Middleman::Trick;

class FirestoreClientTest : public DocumentServiceTest {
protected:
    // Adds a gem to the wallet over a line that plays tricks. Gives the error, if there was one.
    static std::string AddGem(const DocumentPath& wallet, const std::vector<Trick>& tricks) {
        const Middleman line(EmulatedDocuments::Host(), tricks);
        DocumentService::Use(std::make_unique<EmulatedDocuments>(line.Host()));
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

Trick answer(const std::string& status, const std::string& text) {
    const std::string body = R"([{"error":{"status":")" + status + R"(","message":")" + text + R"("}}])";
    return [body](const Middleman&, const std::string&) {
        return "HTTP/1.1 400 No\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    };
}

}  // namespace

INSTANTIATE_TEST_SUITE_P(, FirestoreClientTest, testing::Values("emulator"), nameOfService);

TEST_P(FirestoreClientTest, ABadLineNeverMakesAChangeTwice) {
    const Trick pass = [](const Middleman& line, const std::string& request) { return line.Ask(request); };
    const Trick loseRequest = [](const Middleman&, const std::string&) { return ""; };
    const Trick loseAnswer = [](const Middleman& line, const std::string& request) {
        line.Ask(request);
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
                          {{pass, answer("ABORTED", "busy")}, ""},
                          {{pass, answer("UNAVAILABLE", "busy")}, ""},
                          {{pass, answer("FAILED_PRECONDITION", "somebody was faster")}, ""}};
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

TEST_P(FirestoreClientTest, AWrongProjectIsToldWithWhatToMend) {
    const Trick noDatabase = answer("NOT_FOUND", "The database (default) does not exist for project x");
    const std::string problem = AddGem(Path("config", "live"), {noDatabase});
    EXPECT_NE(problem.find("correct firebase_project"), std::string::npos) << problem;
}
