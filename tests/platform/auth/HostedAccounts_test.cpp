/*
 * Plays the hosted account service with a small web server that hands out prepared answers, to try
 * refusals, wrong settings and outages. Each test lists its answers in the order in which Auth
 * will ask, points the settings at the server and then makes its calls. What counts is the error's
 * reason and text, the current user and the session file, which bears the project's name. An extra
 * or a missing request would give later calls the wrong answers.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "WebServer.h"
#include "platform/auth/AccountEmulator.h"
#include "platform/auth/Auth.h"
#include "platform/device/Network.h"
#include "platform/files/Files.h"
#include "platform/time/WorldTime.h"

using namespace engine;

namespace {

using Reason = AuthError::Reason;

// The service says here what its emulator never does. Auth_test.cpp has what both say.
class HostedAccountsTest : public testing::Test {
protected:
    HostedAccountsTest() { Files::SetDataFolder(folder.path); }

    // Signing in and renewing tokens have addresses of their own, but both lead to the one server
    // here, so a single list of answers covers them in turn.
    static void Use(const WebServer& server) {
        Settings::Replace("firebase_project", "towers");
        Settings::Replace("firebase_identity_address", server.url);
        Settings::Replace("firebase_token_address", server.url);
    }
    static WebServer::Answer Refusal(const std::string& message) {
        return {"400 Bad Request", R"({"error":{"code":400,"message":")" + message + "\"}}"};
    }
    // "aud" names the project for which a token was issued, and it is compared with
    // firebase_project. The time is in seconds since 1970.
    static std::string Token(const std::string& project, int seconds) {
        return unsignedToken(R"({"aud":")" + project + R"(","auth_time":)" + std::to_string(seconds) + "}");
    }
    static WebServer::Answer SignUp(const std::string& idToken) {
        return {.body = R"({"localId":"ada","expiresIn":"3600","refreshToken":"first","idToken":")" +
                        idToken + "\"}"};
    }
    // The text of the error with which the call ends.
    template <class Steps>
    static std::string ErrorOf(Reason reason, Steps steps) {
        // Stays empty when the call succeeds, so a comparison with the expected words fails then.
        std::string text;
        const auto run = [&]() -> Task<> {
            try {
                co_await steps();
            } catch (const AuthError& error) {
                EXPECT_EQ(error.reason, reason);
                text = error.what();
            }
        };
        RunTask(run);
        return text;
    }

    TemporaryFolder folder;
    // Must come after folder, from which it is made. "towers" is the project that Use sets.
    const std::filesystem::path session = folder.path / "session_towers";
};

}  // namespace

TEST_F(HostedAccountsTest, OnlyTheServiceEndsASession) {
    // No provider is listed, so this is a guest, who has no other way back to the account. Such a
    // session outlives even a refused token and ends only when the user is gone. The linked one
    // below may be dropped earlier.
    const std::string guest = R"({"localId":"ada","refreshToken":"first"})";
    const std::string linked =
        R"({"localId":"ada","refreshToken":"first","providerUserInfo":[{"providerId":"google.com"}]})";
    struct Case {
        std::string session;
        WebServer::Answer answer;
        bool isKept;
    };
    const std::vector<Case> cases{{guest, {"503 Service Unavailable"}, true},
                                  {guest, {.body = "{}"}, true},  // by a network that wants a log-in
                                  {guest, Refusal("INVALID_REFRESH_TOKEN"), true},
                                  {guest, Refusal("TOKEN_EXPIRED"), true},
                                  {linked, Refusal("TOKEN_EXPIRED"), false},  // they can sign in again
                                  {linked, Refusal("INVALID_REFRESH_TOKEN"), false},
                                  {guest, Refusal("USER_NOT_FOUND"), false}};
    std::vector<WebServer::Answer> answers;
    // One answer for each case, in the same order: every Begin below with a network uses up one.
    for (const Case& test : cases) answers.push_back(test.answer);
    const WebServer server(answers);
    Use(server);

    // Without a network Begin has to take the user from the file alone. It also leaves the
    // server's first answer for the first case.
    Network::SetCut(true);
    Files::Write(session, guest);
    RunTask([] { return Auth::Begin(); });
    EXPECT_EQ(Auth::CurrentUser().value().uid, "ada");
    Network::SetCut(false);
    for (const Case& test : cases) {
        // Removes the user of the case before, so that only Begin can account for the one found
        // afterwards.
        Auth::SignOut();
        Files::Write(session, test.session);
        RunTask([] { return Auth::Begin(); });
        EXPECT_EQ(Auth::CurrentUser().has_value(), test.isKept) << test.answer.body;
        // User and file go together: a session that ended must not come back at the next start,
        // and one that was kept must still be there.
        EXPECT_EQ(std::filesystem::exists(session), test.isKept) << test.answer.body;
    }
}

TEST_F(HostedAccountsTest, AWrongProjectIsToldInWordsThatSayWhatToMend) {
    // Three answers for three calls: a key that the service refuses, a sign-up that succeeds but
    // with a token for "castles", and a refusal that quotes the token it was sent.
    const WebServer server({Refusal("API key not valid. Please pass a valid API key."),
                            SignUp(Token("castles", 0)),
                            Refusal("INVALID_IDP_RESPONSE : Unable to parse id_token: secret")});
    Use(server);
    EXPECT_EQ(
        ErrorOf(Reason::WrongProject, [] { return Auth::Begin(); }),
        "correct firebase_project and firebase_web_key in settings.json: API key not valid. Please pass a "
        "valid API key.");
    EXPECT_EQ(
        ErrorOf(Reason::WrongProject, [] { return Auth::SignInAnonymously(); }),
        "firebase_web_key is that of the project \"castles\", but firebase_project names \"towers\": correct "
        "one of them in settings.json");
    const std::string refusal =
        ErrorOf(Reason::Refused, [] { return Auth::SignIn({"google.com", "secret", "", ""}); });
    // The service's own words contain the token, so they can't be passed on as they are.
    EXPECT_EQ(refusal.find("secret"), std::string::npos) << "a token would stand in the log";
}

TEST_F(HostedAccountsTest, AProjectsNameDoesNotPassForItsId) {
    Settings::Replace("firebase_project", "My Towers");
    // No server is set up in this test: a name with a space and capitals is found out from the
    // setting itself.
    const std::string advice = ErrorOf(Reason::WrongProject, [] { return Auth::Begin(); });
    EXPECT_NE(advice.find("must be the project's ID"), std::string::npos) << advice;
}

TEST_F(HostedAccountsTest, ATokenIsRenewedOnceForAllAfterALongSleepAndAGap) {
    // The sign-up's token says 86'400 seconds, which is one day and matches the guest's creation
    // time below.
    const std::string first = Token("towers", 86'400), second = Token("towers", 90'000);
    // After the sign-up come a failure and a page that isn't JSON, as a hotel's network sends.
    // Both must be retried, and only the fourth answer renews the token.
    const WebServer server(
        {SignUp(first),
         {"503 Service Unavailable"},
         {.body = "<html>Welcome to our hotel!</html>"},
         {.body = R"({"expires_in":"3600","refresh_token":"second","id_token":")" + second + "\"}"}});
    Use(server);
    WorldTime::FollowFrames();
    const auto steps = [&]() -> Task<> {
        const AuthUser guest = co_await Auth::SignInAnonymously();
        EXPECT_EQ(guest.created, WorldTime::Point(std::chrono::hours(24)));
        EXPECT_EQ(co_await Auth::IdToken(), first);
        // The first token was given for 3600 seconds, so an hour later it has run out.
        WorldTime::Set(WorldTime::Now() + std::chrono::hours(1));
        // Both calls start before either is awaited. They have to share one renewal, since the
        // server has only one good answer left to give.
        Task<std::string> one = Auth::IdToken();
        Task<std::string> other = Auth::IdToken();
        EXPECT_EQ(co_await one, second);
        EXPECT_EQ(co_await other, second);
    };
    RunTask(steps);
    // The renewal also brought a new refresh token, and that one must replace "first" on disk.
    // Whoever reads it could act as the user, so the file is for its owner alone.
    EXPECT_NE(Files::Read(session).value().find("second"), std::string::npos);
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(session).permissions(), perms::owner_read | perms::owner_write);
}
