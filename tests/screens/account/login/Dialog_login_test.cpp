#include "account/login/Dialog_login.h"

#include "account/GuestSession.h"
#include "app/tool/v.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/auth/Auth.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/resources/Resources.h"

using namespace orvanthal;

namespace {

class SignIn : public GuestSession {
protected:
    static engine::Node& Part(const std::string& path) {
        return engine::Scene::Get("dialog_login/layout/" + path);
    }
    static void Press(const std::string& path) { Part(path).Get<engine::Button>().Press(); }
    static std::string TextIn(const std::string& path) {
        return engine::Scene::Get(path).FindAllBelow<engine::Text>().front()->GetText();
    }

    // The guest's game belongs to an account of this provider now. The device knows nothing of it yet.
    void Link(const std::string& provider) {
        const engine::IdentityProviders::Account account{provider, "1001", "", ""};
        const auto link =
            engine::Auth::Link({account.provider, engine::IdentityProviders::Vouch(account), "", ""});
        ASSERT_TRUE(run.Until([&] { return link.IsDone(); }));
    }
    void Complete() {
        const auto completion = Dialog_login::Process_diroz();
        ASSERT_TRUE(run.Until([&] { return completion.IsDone(); }));
    }
};

}  // namespace

TEST_F(SignIn, AsksForBothConsentsEachTime) {
    Dialog_login::Show("setting").Detach();
    EXPECT_FALSE(Part("btns/btn_guest").IsActive());
    Dialog_login::Press_google();
    EXPECT_EQ(TextIn("toast"), json::strUI(text::agreeToPrivacy));
    Press("agree_privacy/btn_agree");
    Dialog_login::Press_google();
    EXPECT_EQ(TextIn("toast"), json::strUI(text::agreeToTerms));
    run.Pass(1);
    GameRun::TakePicture("sign_in");

    Dialog_login::Show("title").Detach();
    EXPECT_TRUE(Part("agree_privacy/btn_agree/icon/on").IsActiveInScene()) << "an open window stays as it is";
    Press("btn_close");
    EXPECT_FALSE(states::openedWindows.Contains("DIALOG_LOGIN"));
    Dialog_login::Show("setting").Detach();
    EXPECT_FALSE(Part("agree_privacy/btn_agree/icon/on").IsActive());
}

TEST_F(SignIn, FromTheSettingsEndsInTheRunningGame) {
    Link("apple.com");
    Dialog_login::Show("setting").Detach();
    Complete();
    EXPECT_EQ(states::signInStatus(), SignInStatus::SignedInApple);
    EXPECT_FALSE(run.Shows("dialog_login"));
    EXPECT_FALSE(run.Shows("waiting"));
    EXPECT_FALSE(v::trUI()
                     .Get("window/dialog_setting/layout/scrollview/viewport/content/account/login/unsigned")
                     .IsActive());
}

TEST_F(SignIn, EndsWithAProviderThatTheGameDoesNotKnow) {
    Link("moon.example");
    Complete();
    EXPECT_EQ(states::signInStatus(), SignInStatus::Unknown);
    EXPECT_FALSE(firebase::isSigned());
    EXPECT_NE(TextIn("dialog_system/layout/t_desc").find("FL01"), std::string::npos);
}

TEST_F(SignIn, TriesAgainToRegisterTheDeviceAndSignsNobodyOut) {
    Link("google.com");
    for (const auto& [failures, status] :
         {std::pair(2, SignInStatus::SignedInGoogle), std::pair(100, SignInStatus::Unsigned)}) {
        engine::ServiceLine::FailNext("documents", failures);
        Complete();
        EXPECT_EQ(states::signInStatus(), status);
        EXPECT_TRUE(firebase::isSigned());
        EXPECT_EQ(run.Shows("dialog_system"), status == SignInStatus::Unsigned);
    }
}
