#include "backend/firebase.h"

#include <filesystem>

#include "account/GuestSession.h"
#include "backend/signin/firebase_auth.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/loop/Loop.h"
#include "platform/preferences/Preferences.h"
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
    engine::ServiceLine::FailNext("auth", 1);  // even when the service refuses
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
