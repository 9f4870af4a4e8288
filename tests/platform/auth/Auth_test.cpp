#include "platform/auth/Auth.h"

#include <gtest/gtest.h>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/files/Files.h"
#include "platform/functions/CloudFunctions.h"
#include "platform/json/Json.h"

using namespace engine;

namespace {

using Reason = AuthError::Reason;

class AuthTest : public testing::Test {
protected:
    AuthTest() { Files::SetDataFolder(folder.path); }

    static AuthCredential Google(const std::string& subject) {
        const IdentityProviders::Account account{"google.com", subject, subject + "@mail.example", "Ada"};
        return {"google.com", IdentityProviders::Vouch(account), "", ""};
    }
    template <class Steps>
    static void ExpectError(Reason reason, Steps steps) {
        const auto run = [&]() -> Task<> {
            try {
                co_await steps();
                ADD_FAILURE() << "the call succeeded";
            } catch (const AuthError& error) {
                EXPECT_EQ(error.reason, reason) << error.what();
            }
        };
        RunTask(run);
    }

    TemporaryFolder folder;
};

}  // namespace

TEST_F(AuthTest, AGuestLinksAnAccountAndFindsItAgain) {
    const auto steps = []() -> Task<> {
        const AuthUser guest = co_await Auth::SignInAnonymously();
        EXPECT_EQ(guest.uid.size(), 28u);
        EXPECT_TRUE(guest.isAnonymous);
        const AuthUser linked = co_await Auth::Link(Google("ada"));
        EXPECT_EQ(linked.uid, guest.uid);
        EXPECT_EQ(linked.providers.at(0).email, "ada@mail.example");
        Auth::SignOut();
        EXPECT_EQ((co_await Auth::SignIn(Google("ada"))).uid, guest.uid);
    };
    RunTask(steps);
}

TEST_F(AuthTest, AnAccountBelongsToOnePlayerUntilThatOneIsDeleted) {
    RunTask([] { return Auth::SignIn(Google("ada")); });
    const std::string first = Auth::CurrentUser()->uid;
    RunTask([] { return Auth::SignInAnonymously(); });
    ExpectError(Reason::AlreadyInUse, [] { return Auth::Link(Google("ada")); });
    ExpectError(Reason::Refused, [] { return Auth::Reauthenticate(Google("ada")); });
    ExpectError(Reason::Refused, [] { return Auth::SignIn({"google.com", "made up", "", ""}); });
    RunTask([] { return Auth::SignIn(Google("ada")); });
    RunTask([] { return Auth::DeleteUser(); });
    EXPECT_FALSE(Auth::CurrentUser());
    RunTask([] { return Auth::SignIn(Google("ada")); });
    EXPECT_NE(Auth::CurrentUser()->uid, first);
}

TEST_F(AuthTest, JoinDatesAreForTheOwnerWithAValidToken) {
    struct Case {
        std::string token;
        std::string body;
        int status;
    };
    const auto steps = []() -> Task<> {
        const std::string uid = (co_await Auth::SignInAnonymously()).uid;
        const std::string token = co_await Auth::IdToken();
        const std::string own = Json{{"uid", uid}}.dump();
        for (const Case& test : {Case{token, own, 200}, Case{"made up", own, 401}, Case{"", own, 401},
                                 Case{token, R"({"uid":"somebody"})", 403}, Case{token, "[]", 400}}) {
            const Http::Headers headers{{"Authorization", "Bearer " + test.token}};
            const HttpResponse response =
                co_await CloudFunctions::Post("getUserJoinDateHttp", test.body, headers);
            EXPECT_EQ(response.status, test.status) << test.body;
            if (test.status != 200) continue;
            EXPECT_EQ(Json::parse(response.body).at("creationTime").get<std::string>().size(), 20u);
        }
    };
    RunTask(steps);
}
