/*
 * Tests the settings window inside and outside a battle. Outside, it checks that texts fit in each
 * supported language, that the account, data and coupon parts follow the sign-in status, and that
 * uploads are spaced out. Inside, each switch is pressed and judged by its effect on sound, screen
 * and battle, not by its stored value. The tests steer the window through global state such as
 * states and userData, so that state has to be set before Show or SetUI draws it.
 */
#include "account/settings/Setting.h"

#include <SDL2/SDL.h>

#include "account/GuestSession.h"
#include "account/login/Dialog_input.h"
#include "account/login/Dialog_nickname.h"
#include "account/login/Dialog_withdrawal.h"
#include "account/settings/Dialog_support.h"
#include "account/settings/Setting_language.h"
#include "app/config/configs.h"
#include "app/sound/Sound.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "battle/BattleTest.h"
#include "battle/camera/ShakeCamera.h"
#include "data/json.h"
#include "dialogs/info/Dialog_infoLevel.h"
#include "enemies/Enemies.h"
#include "platform/animation/Animator.h"
#include "platform/auth/Auth.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

class SettingWindow : public GuestSession {
protected:
    static bool Shows(const std::string& place) { return Setting::trContent().Get(place).IsActiveInScene(); }

    // Scrolled out of view or not, every text has room for its words.
    static void ExpectWholeTexts() {
        // Lets the window that was just opened run for a moment before it is measured.
        GameRun::Pass(0.1f);
        for (const engine::Text* text : v::trWindow().FindAllBelow<engine::Text>()) {
            // Texts that aren't running are passed over, so several dialogs can lie below trWindow
            // without the hidden ones being judged.
            if (!text->IsRunning()) continue;
            EXPECT_TRUE(text->Fits()) << text->Path() << " cuts off \"" << text->GetText() << "\"";
        }
    }
};

// A battle with a tower, held by the settings.
class SettingsInBattle : public BattleTest {
protected:
    // The order matters: SDL reads the driver name when its video part starts, so the variable is
    // set before the display opens. The tower is built and the settings are shown only once the
    // battle has begun.
    void SetUp() override {
        BattleTest::SetUp();
        ::setenv("SDL_VIDEODRIVER", "dummy", 1);
        engine::Display::Open({.title = "sleep"});  // only a window keeps the screen awake
        BeginWithoutCards();
        tower = Build(0, Map::spawnPoints.front()->WorldPosition());
        Setting::Show();
    }
    void TearDown() override { engine::Display::Close(); }

    // Plays "click" straight through the engine as a marker, then a sound through Sound. If the
    // effects are switched off, the marker stays the last sound played, whatever was heard before.
    static bool IsHeard() {
        engine::Audio::Play(engine::Audio::Load("click"));
        Sound::Playsfx("reward");
        return engine::Audio::LastPlayed() != "click";
    }
    static bool IsShaken() {
        // Going back to "idle" first keeps a shake from an earlier look from being counted as a
        // new one.
        auto& pivot = v::trCam().Parent()->Get<engine::Animator>();
        pivot.Play("idle");
        ShakeCamera::Shake();
        return pivot.State() == "shake";
    }

    // Static because the effects are probed through plain function pointers, which can't capture
    // the fixture.
    static inline engine::Ref<Unit> tower;
};

}  // namespace

TEST_F(SettingWindow, HasRoomForAllLanguages) {
    states::Set_signInStatus(SignInStatus::SignedInGoogle);  // with an account there is more to see
    for (const std::string_view code : configs::SUPPORT_LANGUAGES) {
        // Language and fonts are set before the window opens, so its texts are measured in the
        // language of this round. The press on "en" further down doesn't matter to the next round,
        // which sets its own.
        userData::Set_language(std::string(code));
        tool::SetFontAll();
        Setting::Show();
        ExpectWholeTexts();
        Setting_language::Press_language("en");
        ExpectWholeTexts();
        Dialog_notice::Hide();
        Setting::Hide();
        Dialog_nickname::Show();
        ExpectWholeTexts();
        Dialog_nickname::Hide();
        // These three dialogs are open together and measured in one go, as ExpectWholeTexts walks
        // through everything below trWindow. They are closed in reverse order.
        Dialog_input::Show_coupon({});
        Dialog_support::Show();
        Dialog_withdrawal::Show();
        ExpectWholeTexts();
        Dialog_withdrawal::Hide();
        Dialog_support::Hide();
        Dialog_input::Hide();
        Dialog_infoLevel::Show();
        ExpectWholeTexts();
        Dialog_infoLevel::Hide();
    }
}

TEST_F(SettingWindow, NamesTheAccountThatWasLinkedLast) {
    // Returns nothing because ASSERT_TRUE needs a void function. A link that doesn't finish ends
    // only this lambda; the test goes on and fails at the texts below.
    const auto link = [](const std::string& provider) {
        engine::AuthCredential credential;
        credential.provider = provider;
        credential.idToken = engine::IdentityProviders::Vouch({provider, "7", "ada@example.org", ""});
        engine::Task<engine::AuthUser> linked = engine::Auth::Link(credential);
        ASSERT_TRUE(GameRun::Until([&] { return linked.IsDone(); }));
        Setting::Show();
    };
    const auto& account = Setting::trContent().Get("account/login");
    link("google.com");
    EXPECT_EQ(account.Find("desc/bg/t")->Get<engine::Text>().GetText(), "Signed in with Google");
    // Google stays linked when Apple is added, so the window has to pick the later of two
    // providers.
    link("apple.com");
    EXPECT_EQ(account.Find("desc/bg/t")->Get<engine::Text>().GetText(), "Signed in with Apple");
    EXPECT_EQ(account.Find("desc/bg/icon")->Get<engine::Image>().GetPicture()->Name(), "ui/icon_apple");
    EXPECT_FALSE(account.Find("unsigned")->IsActive());
}

TEST_F(SettingWindow, OfferWhatThePlayerCanUse) {
    Setting::Show();
    EXPECT_FALSE(Shows("data")) << "a guest's save can't be taken to another phone";
    EXPECT_TRUE(Shows("language"));
    EXPECT_TRUE(Shows("account/login/signed/btn_signOut"));
    EXPECT_TRUE(Shows("btn_coupon"));

    states::Set_signInStatus(SignInStatus::SignedInApple);
    // SetUI brings the open window up to date with the new status, without another Show.
    Setting::SetUI();
    EXPECT_TRUE(Shows("data"));

    // The status is still SignedInApple, so "data" now disappears because of the battle and not
    // for want of an account.
    states::isIngamePlay = true;
    Setting::Show();
    EXPECT_FALSE(Shows("data"));
    EXPECT_FALSE(Shows("language"));
    EXPECT_FALSE(Shows("btn_coupon"));
    EXPECT_FALSE(Shows("account/login/signed/btn_signOut"));
    EXPECT_FALSE(Shows("account/login/unsigned/btn_signIn"));
}

TEST_F(SettingWindow, UploadTheSaveOnceInTenMinutes) {
    states::Set_signInStatus(SignInStatus::SignedInGoogle);
    Setting::Show();
    const auto press = [] { Setting::trContent().Get<engine::Button>("data/btn_upload").Press(); };
    press();
    // The "dis" node covers the button during the waiting time, so its appearance shows that the
    // first press was accepted.
    ASSERT_TRUE(run.Until([] { return Shows("data/btn_upload/dis"); }));
    run.Pass(1);
    EXPECT_TRUE(run.Shows("toast"));
    const DateTime uploaded = TimeManager_stamp::GetStamp("LASTTIME_UPLOAD_DATA");
    run.Pass(5);
    // About six seconds after the upload the press must do nothing. An unchanged stamp proves it,
    // since another upload would set a later one.
    press();
    run.Pass(1);
    EXPECT_EQ(TimeManager_stamp::GetStamp("LASTTIME_UPLOAD_DATA"), uploaded);
    // Together with the seconds passed above, at least 607 have gone by since the upload, just
    // over the ten minutes.
    run.Pass(600);
    EXPECT_FALSE(Shows("data/btn_upload/dis"));
}

// Each press flips one entry of expected, and then all eleven effects are compared. A switch that
// does nothing fails, and so does one that also changes the effect of another.
TEST_F(SettingsInBattle, EachSwitchChangesWhatItIsForAndNothingElse) {
    // As the player notices it.
    const std::pair<const char*, bool (*)()> effects[] = {
        {"sound/btn_bgm", [] { return !engine::Audio::Music().empty(); }},
        {"sound/btn_sfx", IsHeard},
        {"ui/btn_sleep", [] { return SDL_IsScreenSaverEnabled() == SDL_FALSE; }},
        {"ui/btn_adStamp", userData::isShow_adStamp},
        {"ingame_btns/btn_focus", [] { return GameRun::Shows("hud_ingame/bottom/btn_focus_base"); }},
        {"ingame_btns/btn_grid", [] { return GameRun::Shows("hud_ingame/bottom/btn_grid"); }},
        {"ingame_btns/btn_minimap", [] { return GameRun::Shows("hud_ingame/top/leftTop/minimap"); }},
        {"ingame_btns/btn_progressBar", [] { return v::trSystem().Get<Enemies>().showsBars; }},
        {"ingame_btns/btn_progressUpgrade", [] { return bool(tower->progress_upgrade); }},
        {"ingame_btns/btn_damageNum", [] { return v::trSystem().Get<Enemies>().showsDamage; }},
        {"ingame_btns/btn_cameraShake", IsShaken},
    };
    const auto look = [&] {
        GameRun::Pass(0.1f);
        std::vector<bool> seen;
        for (const auto& [button, isOn] : effects) seen.push_back(isOn());
        return seen;
    };
    // The starting state is read instead of assumed, so the test doesn't depend on which switches
    // are on by default.
    std::vector<bool> expected = look();
    // Two rounds press each switch there and back, so both directions are tested whatever it
    // started with.
    for (int round = 0; round < 2; ++round) {
        for (size_t i = 0; i < std::size(effects); ++i) {
            engine::Node& button = Setting::trContent().Get(std::string("system/") + effects[i].first);
            button.Get<engine::Button>().Press();
            expected[i] = !expected[i];
            EXPECT_EQ(look(), expected) << button.Name();
            EXPECT_EQ(button.Get<engine::Image>("icon").GetPicture()->Name(),
                      expected[i] ? "ui/btn_switch_on" : "ui/btn_switch_off")
                << button.Name();
        }
    }
}
