/*
 * Plays the whole game against local emulators of Firebase's accounts and documents. Before each
 * test the fixture publishes what the studio provides; then the tests check the wallet and the
 * saves, a gap in the connection, whole scripts and two devices with one account. Finish drives
 * the game's loop until a call is done, while Stored asks the project directly. Settings have to
 * be replaced before a GameRun begins.
 */
#include <gtest/gtest.h>

#include "../tools/play/ScriptedGame.h"
#include "RunTask.h"
#include "WebServer.h"
#include "account/login/Dialog_login.h"
#include "backend/System_checker.h"
#include "backend/documents/firebase_store.h"
#include "backend/firebase.h"
#include "platform/auth/AccountEmulator.h"
#include "platform/auth/Auth.h"
#include "platform/documents/EmulatedDocuments.h"
#include "platform/json/Json.h"
#include "platform/random/SecureRandom.h"
#include "platform/ui/Text.h"
#include "start/GameRun.h"

using namespace orvanthal;
using namespace engine;

namespace {

// The whole game with its accounts and documents at Firebase, as a published one has them.
class HostedGame : public testing::TestWithParam<std::string> {
protected:
    void SetUp() override {
        const std::string documents = EmulatedDocuments::Url();
        // If there is no address, the accounts are not tried at all. Skipping in SetUp keeps the
        // test's body from running.
        if (documents.empty() || !useAccountEmulator()) GTEST_SKIP() << "this needs tools/emulators";
        Settings::Replace("firebase_documents_address", documents);
        Publish(studio);
    }

    // What the studio writes into each project, and what its functions do. Apart, since the lives of a script
    // begin without this process's threads.
    void Publish(EmulatedDocuments& project) {
        // The path of the ranks alternates collection and document: channel 0 of tiny in
        // rank_cache. Both switches in config/live are off, so that the game lets players in.
        const Value::Map best{{"uid", "ada"}, {"nickname", "Ada"}, {"score", 150}};
        const std::vector<DocumentWrite> writes{{DocumentWrite::Kind::Set,
                                                 {"config", "live"},
                                                 {{"IS_BREAKTIME", false}, {"IS_KICK_USERS_ALL", false}}},
                                                {DocumentWrite::Kind::Set,
                                                 {"rank_cache", "tiny", "channel", "0"},
                                                 {{"top10", Value::List{best}}}}};
        RunTaskApart([&]() -> Task<> { co_await project.Commit(owner, {}, writes); });
    }

    // Steps the loop without a limit, so it suits calls that are sure to end, be it with a
    // failure.
    template <class Result>
    static Result Finish(Task<Result> task) {
        while (!task.IsDone()) Loop::Step(GameRun::frame);
        return task.await_resume();
    }
    // Asks with the studio's rights and past the game's own document service, so the answer is
    // what the project holds and not what the game believes.
    Fields Stored(const char* collection) {
        const DocumentPath path = Path(collection, firebase::uid());
        return Finish(studio.Get(owner, path)).document.fields;
    }

    EmulatedDocuments studio;
    const DocumentCaller owner{"", true};
};

}  // namespace

// The empty prefix leaves names such as HostedGame.OutlastsAGapOfSeconds/emulator.
INSTANTIATE_TEST_SUITE_P(, HostedGame, testing::Values("emulator"), [](const auto& is) { return is.param; });

TEST_P(HostedGame, KeepsWalletAndSavesInTheProject) {
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    const int64_t before = *Stored("resource").At("GE").As<int64_t>();
    const auto gain = Finish(firebase_store::IncreaseResource("gem", 7));
    EXPECT_EQ(gain.result, ServerResult::Success);
    EXPECT_EQ(Stored("resource").At("GE"), Value(before + 7));
    // The first save comes in its own time and not with the purchase of gems, so frames run until
    // it has arrived.
    EXPECT_TRUE(run.Until([&] { return Stored("gamedata").Contains("items"); }));
}

TEST_P(HostedGame, OutlastsAGapOfSeconds) {
    // Atomic, so that the handler below may read it on another thread than the one that sets it.
    std::atomic<bool> isCut = false;
    const int emulator = WebServer::PortOf(EmulatedDocuments::Url());
    // Stands between the game and the emulator and hands requests on to the emulator's port. While
    // isCut is true nothing gets through, but the address still answers.
    const WebServer line({}, [&](size_t, const std::string& request) {
        return isCut ? "" : WebServer::PassOn(request, emulator);
    });
    Settings::Replace("firebase_documents_address", line.url);
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    isCut = true;
    System_checker::Check_breaktime().Detach();
    // Begun during the gap and finished after it: the gain must hold out for three seconds and
    // then succeed, not fail at the first lost request.
    Task<firebase_store::Amount> gain = firebase_store::IncreaseResource("gem", 7);
    run.Pass(3);
    isCut = false;
    EXPECT_EQ(Finish(std::move(gain)).result, ServerResult::Success);
    run.Pass(3);
    // The check for maintenance also fell into the gap, and it must not have put up a message
    // because of that.
    EXPECT_FALSE(run.Shows("dialog_system"));
}

TEST_P(HostedGame, PlaysScriptsAsTheyAre) {
    const std::filesystem::path scripts = std::filesystem::path(__FILE__).parent_path() / "../../game";
    for (const char* script : {"first_visit.play", "flows/shop_tower.play", "flows/mail_present.play",
                               "progress/leaderboard_two_players.play"}) {
        // A project of its own for each script, so that no script meets the players or ranks of
        // another.
        const std::string project = "demo-" + SecureRandom::HexDigits(8);
        auto documents = std::make_unique<EmulatedDocuments>(EmulatedDocuments::Url(), project);
        // Must come before Use, which takes the documents over and leaves the pointer empty.
        Publish(*documents);
        DocumentService::Use(std::move(documents));
        Lives lives("");
        EXPECT_TRUE(ScriptedGame(scripts / script).Play(lives)) << script;
    }
}

// No script can do that: the providers have their pages on phones only.
TEST_P(HostedGame, GivesWayToAnotherDeviceOfTheSameAccount) {
    // A new name for each run makes a new account. The credential is built before the fork, so
    // both processes hold the same one.
    const std::string name = SecureRandom::HexDigits(8);
    const Json claims{{"sub", name}, {"email", name + "@mail.example"}};
    const AuthCredential google{"google.com", unsignedToken(claims.dump()), "", ""};
    const TemporaryFolder shared;
    const std::filesystem::path isPlaying = shared.path / "playing";

    // Two devices need two processes, since the game's state is global. The fork comes before any
    // GameRun here, because a child process doesn't inherit its parent's threads.
    const pid_t first = fork();
    if (first == 0) {
        GameRun run;
        EXPECT_TRUE(run.EnterLobby());
        // The first device ties the provider to its guest account; the second one signs in with
        // the same credential and so reaches that account.
        Finish(Auth::Link(google));
        EXPECT_TRUE(Finish(Dialog_login::Set_signIn_complete()));
        EXPECT_EQ(states::signInStatus(), SignInStatus::SignedInGoogle);
        // Tells the parent to start the second device. It is written after the sign-in is
        // complete, so the order of the two is certain.
        Files::Write(isPlaying, "");
        // Real time, as the other process doesn't share this game's clock. The limit keeps the
        // child from waiting forever for a notice that doesn't come.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!run.Shows("dialog_notice") && std::chrono::steady_clock::now() < end) run.Pass(1);
        const auto& told = Scene::Get("dialog_notice").Get<Text>("layout/t_desc").GetText();
        EXPECT_NE(told.find("another device"), std::string::npos) << told;
        EXPECT_FALSE(firebase::isSigned());
        // Leaves without running destructors or the tests that follow, so the shared folder stays
        // for the parent to remove. A failed expectation in the child becomes the exit code 1.
        _exit(HasFailure());
    }
    while (!std::filesystem::exists(isPlaying) && waitpid(first, nullptr, WNOHANG) == 0) usleep(10'000);
    GameRun second;
    ASSERT_TRUE(second.UntilShown("dialog_agreement"));
    Finish(Auth::SignIn(google));
    EXPECT_TRUE(Finish(Dialog_login::Set_signIn_complete()));
    // If the child ended before it wrote the file, the loop above has already collected it. Then
    // waitpid fails, the -1 stays and the next check reports it.
    int status = -1;
    waitpid(first, &status, 0);
    EXPECT_EQ(status, 0);
    // Time enough for the second device to be signed out by mistake as well; only the earlier one
    // has to give way.
    second.Pass(20);
    EXPECT_TRUE(firebase::isSigned());
}
