#include "backend/firebase.h"

#include <filesystem>

#include "account/GuestSession.h"
#include "app/tool/v.h"
#include "backend/System_checker.h"
#include "backend/documents/firebase_store_ban.h"
#include "backend/signin/AppleLogin.h"
#include "backend/signin/firebase_auth.h"
#include "platform/documents/DocumentServer.h"
#include "platform/loop/Loop.h"
#include "platform/preferences/Preferences.h"
#include "platform/time/WorldTime.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

class Account : public GuestSession {
protected:
    void StartServices() {
        const auto start = firebase::Init();
        ASSERT_TRUE(run.Until([&] { return start.IsDone(); }));
    }
};

}  // namespace

TEST_F(Account, OfAnEarlierInstallationIsSignedOut) {
    StartServices();
    EXPECT_TRUE(firebase::isSigned());
    engine::Preferences::DeleteAll();
    std::filesystem::remove_all(userData_transfer::path_saveFolder());
    StartServices();
    EXPECT_FALSE(firebase::isSigned());
    EXPECT_EQ(firebase::SignIn_auto().await_resume(), ServerResult::NoData);
}

TEST_F(Account, OfAGuestWhoLeavesIsGoneFromTheDevice) {
    userData::SetValue("exp", 5);
    run.Pass(1);
    ASSERT_TRUE(std::filesystem::exists(userData_transfer::GetPath_saveFile("process")));
    firebase_auth::Withdrawal().Detach();
    ASSERT_TRUE(run.UntilShown("dialog_notice"));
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
    EXPECT_EQ(firebase::uid(), uid);
    EXPECT_EQ(states::signInStatus(), SignInStatus::SignedInApple);
}
