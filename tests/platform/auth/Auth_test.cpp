/*
 * Takes players through their accounts: as guests, with a provider's proof, linking, signing out,
 * restoring a kept session and deleting. Most rules are tried twice, with the embedded accounts
 * and with the emulator's; those that need the session file, the clock or the embedded cloud
 * function run with the embedded ones alone. Each call is a task that RunTask drives to its end,
 * and Auth keeps the current user between the calls. Begin is what turns the session file back
 * into a user.
 */
#include "platform/auth/Auth.h"

#include <gtest/gtest.h>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/auth/AccountEmulator.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/documents/DocumentServer.h"
#include "platform/files/Files.h"
#include "platform/functions/CloudFunctions.h"
#include "platform/json/Json.h"
#include "platform/random/SecureRandom.h"
#include "platform/time/WorldTime.h"

using namespace engine;

namespace {

using Reason = AuthError::Reason;

class EmbeddedAuthTest : public testing::Test {
protected:
    // Sessions and accounts land in a folder of this test alone, so no test finds a user whom
    // another left behind.
    EmbeddedAuthTest() { Files::SetDataFolder(folder.path); }

    // An account that the provider vouches for.
    static AuthCredential Google(const std::string& name) { return Proof("google.com", name, name); }
    static AuthCredential Proof(const std::string& provider, const std::string& name,
                                const std::string& mail) {
        // The suffix goes on both the subject and the mail. Two proofs with the same mail argument
        // therefore share an address even when their providers differ, which the tests of mail
        // addresses build on.
        const IdentityProviders::Account account{provider, name + run, mail + run + "@mail.example", "Ada"};
        if (!isHosted) return {provider, IdentityProviders::Vouch(account), "", ""};
        // The emulator reads the account from the claims of a token, while the embedded accounts
        // want one that IdentityProviders issued.
        const Json claims{{"sub", account.subject}, {"email", account.email}, {"name", account.displayName}};
        return {provider, unsignedToken(claims.dump()), "", ""};
    }
    // Takes a function instead of a task, so that the call is made inside the try and an error
    // thrown early is caught too. A call that succeeds fails the test, and so does one with
    // another reason.
    template <class Steps>
    static void ExpectError(Reason reason, Steps steps) {
        const auto expect = [&]() -> Task<> {
            try {
                co_await steps();
                ADD_FAILURE() << "the call succeeded";
            } catch (const AuthError& error) {
                EXPECT_EQ(error.reason, reason) << error.what();
            }
        };
        RunTask(expect);
    }
    // Static because the static Proof reads it; the constructor of AuthTest sets it from the
    // parameter.
    static inline bool isHosted = false;
    static inline const std::string run = "-" + SecureRandom::HexDigits(8);  // an emulator remembers others
    TemporaryFolder folder;
};

// What holds for the embedded accounts and for the hosted ones is tried with both: "embedded", and "emulator"
// inside tools/emulators.
class AuthTest : public EmbeddedAuthTest, public testing::WithParamInterface<std::string> {
protected:
    AuthTest() { isHosted = GetParam() == "emulator"; }
    void SetUp() override {
        // A skip in SetUp keeps the test's body from running. The constructor has already set
        // isHosted by then.
        if (isHosted && !useAccountEmulator()) GTEST_SKIP() << "this needs tools/emulators";
    }
};

// Names the runs after the service, as in "AGuestSignsIn/embedded", instead of numbering them.
INSTANTIATE_TEST_SUITE_P(, AuthTest, testing::Values("embedded", "emulator"),
                         [](const auto& service) { return service.param; });

}  // namespace

TEST_P(AuthTest, AGuestLinksAnAccountAndFindsItAgain) {
    const auto steps = []() -> Task<> {
        const AuthUser guest = co_await Auth::SignInAnonymously();
        EXPECT_EQ(guest.uid.size(), 28u);
        EXPECT_TRUE(guest.isAnonymous);
        // The second time is that of a player to whom the first answer didn't come through.
        for (int time = 0; time < 2; ++time) {
            const AuthUser linked = co_await Auth::Link(Google("ada"));
            EXPECT_EQ(linked.uid, guest.uid);
            EXPECT_EQ(linked.providers.at(0).email, "ada" + run + "@mail.example");
            EXPECT_EQ(linked.providers.size(), 1u);
        }
        // Without a current user the proof alone has to lead back to the guest's uid.
        Auth::SignOut();
        EXPECT_EQ((co_await Auth::SignIn(Google("ada"))).uid, guest.uid);
    };
    RunTask(steps);
}

TEST_P(AuthTest, AnAccountBelongsToOnePlayerUntilThatOneIsDeleted) {
    RunTask([] { return Auth::SignIn(Google("ada")); });
    const std::string first = Auth::CurrentUser()->uid;
    // Replaces ada by a new guest, since only a guest who is still signed in keeps the uid. This
    // second user then tries to take over the account.
    RunTask([] { return Auth::SignInAnonymously(); });
    ExpectError(Reason::AlreadyInUse, [] { return Auth::Link(Google("ada")); });
    ExpectError(Reason::Refused, [] { return Auth::Reauthenticate(Google("ada")); });
    ExpectError(Reason::Refused, [] { return Auth::SignIn({"google.com", "made up", "", ""}); });
    RunTask([] { return Auth::SignIn(Google("ada")); });
    RunTask([] { return Auth::DeleteUser(); });
    EXPECT_FALSE(Auth::CurrentUser());
    RunTask([] { return Auth::SignIn(Google("ada")); });
    // Deleting the user frees the account, but the next sign-in gets a new uid and not the old
    // one.
    EXPECT_NE(Auth::CurrentUser()->uid, first);
}

TEST_F(EmbeddedAuthTest, JoinDatesAreForTheOwnerWithAValidToken) {
    struct Case {
        std::string token;
        std::string body;
        int status;
    };
    const auto steps = []() -> Task<> {
        const std::string uid = (co_await Auth::SignInAnonymously()).uid;
        const std::string token = co_await Auth::IdToken();
        const std::string own = Json{{"uid", uid}}.dump();
        // The token is judged before the owner: a false or empty one gives 401 even with the right
        // body. A valid token gives 403 for another's uid and 400 for a body that isn't an object.
        for (const Case& test : {Case{token, own, 200}, Case{"made up", own, 401}, Case{"", own, 401},
                                 Case{token, R"({"uid":"somebody"})", 403}, Case{token, "[]", 400}}) {
            const Http::Headers headers{{"Authorization", "Bearer " + test.token}};
            const HttpResponse response =
                co_await CloudFunctions::Post("getUserJoinDateHttp", test.body, headers);
            EXPECT_EQ(response.status, test.status) << test.body;
            if (test.status != 200) continue;
            // A time such as 1970-01-02T00:00:00Z has 20 characters: whole seconds and a Z.
            EXPECT_EQ(Json::parse(response.body).at("creationTime").get<std::string>().size(), 20u);
        }
    };
    RunTask(steps);
}

TEST_P(AuthTest, AGuestWhoSignsInAgainStaysTheSame) {
    RunTask([] { return Auth::SignInAnonymously(); });
    const std::string first = Auth::CurrentUser()->uid;
    // A current guest is handed back. A new one here would cut players off from what they have
    // under the first uid.
    RunTask([] { return Auth::SignInAnonymously(); });
    EXPECT_EQ(Auth::CurrentUser()->uid, first);
}

TEST_P(AuthTest, ALateAnswerDoesNotUndoASignOut) {
    RunTask([] { return Auth::SignInAnonymously(); });
    Task<AuthUser> linking = Auth::Link(Google("ada"));
    // The link is still pending here, so its answer can only come after the sign-out.
    Auth::SignOut();
    RunTask([&] { return std::move(linking); });
    // Reads the session again: the late answer must not have left one on disk either, or the user
    // would be back at the next start.
    RunTask([] { return Auth::Begin(); });
    EXPECT_FALSE(Auth::CurrentUser());
}

TEST_P(AuthTest, AMailAddressBelongsToOneUserOnly) {
    RunTask([] { return Auth::SignIn(Google("ada")); });
    // Another provider and subject, but the same mail as the Google account. The address alone is
    // enough for a refusal, both for a new sign-in and for a guest who links.
    ExpectError(Reason::EmailInUse, [] { return Auth::SignIn(Proof("apple.com", "7", "ada")); });
    RunTask([] { return Auth::SignInAnonymously(); });
    ExpectError(Reason::EmailInUse, [] { return Auth::Link(Proof("apple.com", "7", "ada")); });
}

TEST_P(AuthTest, AKeptSessionMustProveItselfBeforeItDeletesItsUser) {
    RunTaskApart([] { return Auth::SignIn(Google("ada")); });
    RunTask([] { return Auth::Begin(); });
    ASSERT_TRUE(Auth::CurrentUser());
    EXPECT_EQ(Auth::CurrentUser()->providers.at(0).displayName, "Ada");
    // After Begin the user comes from the kept session and not from a sign-in, which is enough to
    // play but not to delete. A proof of another account doesn't change that; one of the user's
    // own does.
    ExpectError(Reason::NeedsRecentSignIn, [] { return Auth::DeleteUser(); });
    ExpectError(Reason::Refused, [] { return Auth::Reauthenticate(Google("somebody else")); });
    RunTask([] { return Auth::Reauthenticate(Google("ada")); });
    RunTask([] { return Auth::DeleteUser(); });
    EXPECT_FALSE(Auth::CurrentUser());
}

TEST_F(EmbeddedAuthTest, ASessionThatNamesNobodyIsSetAside) {
    Files::Write(folder.path / "session", "\xff half a name");
    RunTask([] { return Auth::Begin(); });
    EXPECT_FALSE(Auth::CurrentUser());
    RunTask([] { return Auth::SignInAnonymously(); });
    // The unreadable session is moved and not overwritten, so its bytes are still there after the
    // new guest has written a session.
    EXPECT_EQ(Files::Read(folder.path / "session.damaged1"), "\xff half a name");
}

// Their documents wait under that id.
TEST_F(EmbeddedAuthTest, AUserWhomTheServiceHasLostIsMadeAgainAndADeletedOneIsNot) {
    // 28 characters, as long as a real uid, but no account has it. Begin makes the user again
    // under this very id.
    Files::Write(folder.path / "session", "abcdefghijklmnopqrstuvwxyz01");
    RunTask([] { return Auth::Begin(); });
    EXPECT_EQ(Auth::CurrentUser().value().uid, "abcdefghijklmnopqrstuvwxyz01");
    RunTask([] { return Auth::SignIn(Google("ada")); });
    const std::string deleted = Auth::CurrentUser()->uid;
    RunTask([] { return Auth::DeleteUser(); });
    Files::Write(folder.path / "session", deleted);  // killed before it was gone
    // Neither id has an account now, so Begin has to tell a deleted user from a lost one, or a
    // deletion could be undone by an old session file.
    RunTask([] { return Auth::Begin(); });
    EXPECT_FALSE(Auth::CurrentUser());
}

TEST_F(EmbeddedAuthTest, AnAdminLearnsAnybodysDates) {
    const auto steps = []() -> Task<> {
        WorldTime::FollowFrames();
        WorldTime::Set(Timestamp{86'400, 0}.ToPoint());
        const AuthUser ada = co_await Auth::SignIn(Google("ada"));
        const std::string asked = Json{{"uid", ada.uid}}.dump();
        // One day later, the second sign-in moves lastSignInTime to January 3rd while creationTime
        // stays at January 2nd.
        WorldTime::Set(Timestamp{2 * 86'400, 0}.ToPoint());
        co_await Auth::SignIn(Google("ada"));
        const AuthUser admin = co_await Auth::SignInAnonymously();
        // The guest's token asks for ada's dates, which is a 403 for others. A document under
        // "admins" with the guest's uid is what opens them, and it needs no fields.
        const DocumentWrite promotion{DocumentWrite::Kind::Set, {"admins", admin.uid}, {}};
        co_await DocumentServer::Write(promotion);
        const std::string token = co_await Auth::IdToken();
        const Http::Headers headers{{"Authorization", "Bearer " + token}};
        const HttpResponse response = co_await CloudFunctions::Post("getUserJoinDateHttp", asked, headers);
        const Json dates = Json::parse(response.body);
        EXPECT_TRUE(dates.at("creationTime").get<std::string>().starts_with("1970-01-02T00:")) << dates;
        EXPECT_TRUE(dates.at("lastSignInTime").get<std::string>().starts_with("1970-01-03T00:")) << dates;
    };
    RunTask(steps);
}
