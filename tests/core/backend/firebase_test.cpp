/*
 * Tests accounts through a running game: signing out, withdrawing, a ban, linking, and starting
 * against a hosted project. The Account tests act on the guest whom GuestSession provides. The
 * HostedProject tests point the settings at a local web server with prepared answers and only then
 * start the game, because the start already asks for them. UnfitProject runs one such test for
 * each way a project can be set up wrongly.
 */
#include "backend/firebase.h"

#include <filesystem>

#include "WebServer.h"
#include "account/GuestSession.h"
#include "account/login/Dialog_login.h"
#include "account/settings/Setting.h"
#include "account/signin/AppleLogin.h"
#include "account/signin/firebase_auth.h"
#include "app/tool/v.h"
#include "backend/System_checker.h"
#include "backend/documents/firebase_store_ban.h"
#include "platform/auth/AccountEmulator.h"
#include "platform/documents/DocumentServer.h"
#include "platform/documents/EmbeddedDocumentService.h"
#include "platform/loop/Loop.h"
#include "platform/preferences/Preferences.h"
#include "platform/settings/Settings.h"
#include "platform/time/WorldTime.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

class Account : public GuestSession {
protected:
    // Can run again within a test to play a new start of the app. A failed ASSERT leaves only this
    // function, not the test that called it.
    void StartServices() {
        const auto start = firebase::Init();
        ASSERT_TRUE(run.Until([&] { return start.IsDone(); }));
    }
};

class HostedProject : public testing::Test {
protected:
    // Sends sign-in and documents to the same server, so its list of answers has to follow the
    // order in which the game asks.
    static void Use(const WebServer& server) {
        engine::Settings::Replace("firebase_project", "towers");
        engine::Settings::Replace("firebase_identity_address", server.url);
        engine::Settings::Replace("firebase_documents_address", server.url);
    }
};

struct Unfitness {
    const char* name;
    std::vector<WebServer::Answer> answers;  // to the question for the project, to that for the documents …
    // A part of the message the player must see, not all of it.
    const char* words;

    // googletest finds this by the argument's type and prints the name instead of the raw bytes.
    friend void PrintTo(const Unfitness& unfit, std::ostream* out) { *out << unfit.name; }
};

class UnfitProject : public HostedProject, public testing::WithParamInterface<Unfitness> {
protected:
    // Takes the members of the error object without their braces, which are added here.
    static WebServer::Answer Refusal(const std::string& error) {
        return {"400 Bad Request", "{\"error\":{" + error + "}}"};
    }

public:
    // Public because the suite is instantiated outside the class. Each list of answers ends with
    // the refusal, so its length says how far the start gets: one question for the wrong key, two
    // without a database, three without guests.
    static std::vector<Unfitness> All() {
        const WebServer::Answer project{.body = "{}"};
        const WebServer::Answer configuration{
            .body = R"([{"found":{"name":"live","updateTime":"2026-01-02T03:04:05Z"}}])"};
        return {
            {"WrongKey",
             {Refusal(R"("message":"API key not valid. Please pass a valid API key.")")},
             "firebase_web_key"},
            {"NoDatabase",
             {project, Refusal(R"("status":"NOT_FOUND","message":"The database (default) does not exist.")")},
             "create the Firebase project's document database"},
            {"NoGuests",
             {project, configuration, Refusal(R"("message":"ADMIN_ONLY_OPERATION")")},
             "switch anonymous sign-in on"}};
    }
};

// The names become parts of test names, so they must be unique and hold only letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(, UnfitProject, testing::ValuesIn(UnfitProject::All()),
                         [](const auto& unfit) { return std::string(unfit.param.name); });

}  // namespace

TEST_F(Account, OfAnEarlierInstallationIsSignedOut) {
    StartServices();
    EXPECT_TRUE(firebase::isSigned());
    // Removes the preferences and saves but not the account, so the next start finds a sign-in
    // without the data that belonged to it.
    engine::Preferences::DeleteAll();
    std::filesystem::remove_all(userData_transfer::path_saveFolder());
    StartServices();
    EXPECT_FALSE(firebase::isSigned());
    // Takes the result without running a frame, so the sign-in has to be done at once.
    EXPECT_EQ(firebase::SignIn_auto().await_resume(), ServerResult::NoData);
}

TEST_F(Account, OfAGuestWhoLeavesIsGoneFromTheDevice) {
    userData::SetValue("exp", 5);
    // Lets the change reach the save file, so that there is something to delete.
    run.Pass(1);
    ASSERT_TRUE(std::filesystem::exists(userData_transfer::GetPath_saveFile("process")));
    firebase_auth::Withdrawal().Detach();
    ASSERT_TRUE(run.UntilShown("dialog_notice"));
    // A change after leaving must not bring the save file back during the passes that follow.
    userData::SetValue("exp", 6);
    run.Pass(30);
    EXPECT_FALSE(firebase::isSigned());
    EXPECT_FALSE(engine::Preferences::Has("is_first_launched"));
    EXPECT_FALSE(std::filesystem::exists(userData_transfer::GetPath_saveFile("process")));
    EXPECT_FALSE(run.Shows("dialog_system"));
    engine::Scene::Get("dialog_notice").Get<engine::Button>("layout/btns/btn_ok").Press();
    EXPECT_TRUE(engine::Loop::IsQuitting());
}

TEST_F(Account, OfAGuestOutlastsABanThatEnds) {
    const auto end = engine::Timestamp::From(engine::WorldTime::Now() + std::chrono::hours(24));
    const engine::DocumentWrite ban{engine::DocumentWrite::Kind::Set,
                                    engine::Path(firebase_store_ban::collection_name(), firebase::uid()),
                                    {{"blocked", true}, {"expireAt", end}}};
    const auto written = engine::DocumentServer::Write(ban);
    ASSERT_TRUE(run.Until([&] { return written.IsDone(); }));
    // A recent look would otherwise let the check skip its read and miss the ban just written.
    System_checker::Forget_userBan();
    System_checker::Check_userBan().Detach();
    ASSERT_TRUE(run.UntilShown("dialog_notice"));
    EXPECT_TRUE(firebase::isSigned());
    EXPECT_FALSE(engine::Preferences::Has("checktime_ban_user")) << "the next start must look again";
}

TEST_F(Account, CanBeLinkedThroughTheDevicesOwnAppleService) {
    const std::string uid = firebase::uid();
    v::trSystem().Add<AppleLogin>().SignIn("link");
    ASSERT_TRUE(run.UntilShown("web_sign_in"));
    engine::Scene::Get("web_sign_in").Get<engine::Button>("layout/list/account_0").Press();
    ASSERT_TRUE(run.Until([] { return !GameRun::Shows("waiting"); }));
    // An unchanged uid shows that the guest's account was linked and not exchanged for another.
    EXPECT_EQ(firebase::uid(), uid);
    EXPECT_EQ(states::signInStatus(), SignInStatus::SignedInApple);
}

TEST_F(HostedProject, LetsAGuestPlayAndHidesProvidersWithoutPages) {
    // The first piece ends inside the quotes of idToken, and the last one closes them. The token
    // names "towers", the same project as in Use.
    const std::string signUp = R"({"localId":"ada","refreshToken":"r","expiresIn":"3600","idToken":")" +
                               unsignedToken(R"({"aud":"towers"})") + "\"}";
    const WebServer server({{.body = "{}"}, {.body = signUp}});
    Use(server);
    // Keeps documents on the device, so the web server needs answers only for the project and the
    // sign-up. It must be in place before the game starts.
    engine::DocumentService::Use(std::make_unique<engine::EmbeddedDocumentService>());
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    EXPECT_EQ(firebase::uid(), "ada");
    Setting::Show();
    EXPECT_TRUE(run.Shows("account/login/signed"));
    EXPECT_FALSE(run.Shows("account/login/unsigned"));
    Dialog_login::Show("setting").Detach();
    // The project's answer is an empty object that names no sign-in pages, so both buttons stay
    // hidden.
    for (const char* provider : {"btn_google", "btn_apple"}) {
        EXPECT_FALSE(engine::Scene::Get("dialog_login/layout/btns").Get(provider).IsActive());
    }
}

TEST_P(UnfitProject, IsToldInWordsThatSayWhatToMend) {
    const auto& [name, answers, words] = GetParam();
    const WebServer server(answers);
    Use(server);
    GameRun run;
    // Some starts stop before the agreement and some after it. In the second case consent has to
    // be given first, or the refusal would never come.
    ASSERT_TRUE(
        run.Until([] { return GameRun::Shows("dialog_system") || GameRun::Shows("dialog_agreement"); }));
    if (engine::Node* consent = engine::Scene::Find("dialog_agreement")) {
        consent->Get<engine::Button>("layout/btns/btn_start").Press();
    }
    ASSERT_TRUE(run.UntilShown("dialog_system"));
    // The last child is the dialog on top, in case others are open below it.
    engine::Node& onTop = *v::trDialogs().Children().back();
    const std::string& told = onTop.Get<engine::Text>("layout/t_desc").GetText();
    EXPECT_NE(told.find(words), std::string::npos) << told;
}
