/*
 * Drives the settings window, from its buttons and switches to the upload of the save. Pre runs
 * once to wire the buttons and hide the window; Show then goes through Setting_account::RefreshUI,
 * which ends in SetUI, so the window is redrawn from the current state. The switches come from one
 * table that the wiring, the words and the pictures all loop over. A battle behind the window is
 * held from Show to Hide, and states::isIngamePlay decides which parts are offered. The upload
 * runs as a detached task and shares one time stamp with the countdown on its button.
 */
#include "account/settings/Setting.h"

#include <algorithm>
#include <string>

#include "account/login/Dialog_input.h"
#include "account/settings/Dialog_support.h"
#include "account/settings/Setting_account.h"
#include "account/settings/Setting_contact.h"
#include "account/settings/Setting_language.h"
#include "account/settings/Setting_screen.h"
#include "account/settings/Setting_sound.h"
#include "app/config/config_cooltime.h"
#include "app/config/config_system.h"
#include "app/config/configs.h"
#include "app/sound/Sound.h"
#include "app/state/CheatSwitches.h"
#include "app/state/Ingame.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/device/Device.h"
#include "platform/drawing/Display.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/clock/UI_leftTime.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {
namespace {

constexpr const char* code = "DIALOG_SETTING";
constexpr const char* uploadStamp = "LASTTIME_UPLOAD_DATA";

void applySleep() { engine::Display::SetSleepAllowed(!userData::isNeverSleep()); }

// A switch of the window: its button below the list, its words, and what it turns on and off.
struct Switch {
    // Path below trContent(). The node there needs a Button and a child Image "icon", plus
    // "t_title" and "t_desc" if the switch has words.
    const char* button;
    // Either both texts are set or neither: SetUI_texts tests only titleId and then reads descId
    // as well.
    std::optional<TextId> titleId;
    std::optional<TextId> descId;
    bool (*isOn)();
    void (*Toggle)();
};
constexpr auto none = std::nullopt;  // a picture says what the switch is for

// A new row is enough to wire, label and draw another switch, as long as its node is in the scene.
// The functions are plain pointers, so the lambdas can't capture anything.
constexpr Switch switches[] = {
    {"system/sound/btn_bgm", none, none, userData::isBgm, Setting_sound::Toggle_bgm},
    {"system/sound/btn_sfx", none, none, userData::isSfx, Setting_sound::Toggle_sfx},
    {"system/ui/btn_sleep", text::stayAwake, text::stayAwakeDesc, userData::isNeverSleep,
     [] {
         // The new value must be stored first, because applySleep reads it back and turns it
         // round: staying awake means that sleep is not allowed.
         userData::Set_isNeverSleep(!userData::isNeverSleep());
         applySleep();
     }},
    {"system/ui/btn_adStamp", text::stampCardSwitch, text::stampCardSwitchDesc, userData::isShow_adStamp,
     [] { userData::Set_isShow_adStamp(!userData::isShow_adStamp()); }},
    {"system/ingame_btns/btn_focus", text::lifeTowerButton, text::lifeTowerButtonDesc, userData::isHomeBtn,
     [] { userData::Set_isHomeBtn(!userData::isHomeBtn()); }},
    {"system/ingame_btns/btn_grid", text::gridButton, text::gridButtonDesc, userData::isGridBtn,
     [] { userData::Set_isGridBtn(!userData::isGridBtn()); }},
    {"system/ingame_btns/btn_minimap", text::minimap, text::minimapDesc, userData::isMinimap,
     [] { userData::Set_isMinimap(!userData::isMinimap()); }},
    {"system/ingame_btns/btn_progressBar", text::coolDownBars, text::coolDownBarsDesc,
     userData::is_progressBar, [] { userData::Set_is_progressBar(!userData::is_progressBar()); }},
    {"system/ingame_btns/btn_progressUpgrade", text::upgradeBars, text::upgradeBarsDesc,
     userData::is_progressUpgrade, [] { userData::Set_is_progressUpgrade(!userData::is_progressUpgrade()); }},
    {"system/ingame_btns/btn_damageNum", text::damageNumbers, text::damageNumbersDesc, userData::is_damageNum,
     [] { userData::Set_is_damageNum(!userData::is_damageNum()); }},
    {"system/ingame_btns/btn_cameraShake", text::cameraShake, text::cameraShakeDesc,
     userData::is_camera_shake, [] { userData::Set_is_camera_shake(!userData::is_camera_shake()); }},
};

// Redraw and picture come after Toggle because both show the new state: a switch that was off now
// answers true from isOn() and gets "ui/btn_switch_on". Redraw_battle starts as null, so the
// battle has to set it before a switch is pressed in play.
void press(const Switch& pressed) {
    Sound::Playsfx("click");
    pressed.Toggle();
    if (states::isIngamePlay) Setting::Redraw_battle();
    Setting::SetSwitch(Setting::trContent().Get(pressed.button), pressed.isOn());
    userData::Save_system();
}

engine::Node& uploadButton() { return Setting::trContent().Get("data/btn_upload"); }

void stopCountdown() {
    if (auto* countdown = uploadButton().Find<UI_leftTime>()) countdown->Destroy();
}

// Not in a round of the regular uploads: after each of these there is a pause, which would refuse the player
// or keep them waiting.
engine::Task<bool> uploadEverything() {
    if (configs::IsNotAllowUpload_gameData()) co_return false;
    // Goes key by key and stops at the first failure; what went up before stays up. With three
    // keys and a failure at the second, the first is in the cloud and the third isn't tried.
    for (const std::string& key : userData_transfer::saveKeys) {
        const bool isUploaded = co_await userData_transfer::Upload_firebase_currentData(key);
        if (!isUploaded) co_return false;
    }
    co_return true;
}

}  // namespace

engine::Node& Setting::tr() { return v::trUI_new().Get("window/dialog_setting"); }
engine::Node& Setting::trContent() { return tr().Get("layout/scrollview/viewport/content"); }

void Setting::Pre() {
    applySleep();
    WireButtons();
    Setting_account::Pre();
    Setting_contact::Pre();
    Setting_language::Pre();
    // The layout is hidden directly rather than through Hide(), which would also end a hold that
    // nothing here began.
    tool::HideLayout(tr(), code);
}

void Setting::WireButtons() {
    tr().Get<engine::Button>("btn_close").OnPress(Press_close);
    tr().Get<engine::Button>("layout/btns/btn_close").OnPress(Press_close);
    tr().Get<engine::Button>("layout/btns/btn_quit").OnPress(Press_quit);
    trContent().Get<engine::Button>("btn_coupon").OnPress(Press_coupon);
    trContent().Get<engine::Button>("faq/btn_support").OnPress(Dialog_support::Show);
    uploadButton().Get<engine::Button>().OnPress([] { Press_upload().Detach(); });
    for (const Switch& each : switches) {
        // The captured reference outlives the loop, since it points into the static table.
        trContent().Get<engine::Button>(each.button).OnPress([&each] { press(each); });
    }
}

void Setting::Show() {
    // Only a running battle is stopped, but Hide calls End every time, so End must bear a call
    // without a Stop before it.
    if (states::isIngamePlay) hold.Stop();
    tool::ShowLayout(tr(), code, Hide);
    tr().Get<engine::ScrollView>("layout/scrollview").ScrollToStart();
    // Ends in Setting::SetUI(), which is why that isn't called here.
    Setting_account::RefreshUI();
    Setting_contact::SetUI();
    Setting_language::SetUI();
}

void Setting::Hide() {
    CheatSwitches::cheatPass.clear();
    tool::HideLayout(tr(), code);
    hold.End();
}

bool Setting::isShow() { return tr().IsActive(); }

void Setting::Press_close() {
    Sound::Playsfx("click");
    Hide();
}

void Setting::Press_quit() {
    Sound::Playsfx("click");
    // The same test picks the button's words in SetUI_texts, so the two must change together.
    // GiveUp_battle starts as null and must be set before this is pressed in a battle.
    states::isIngamePlay ? GiveUp_battle() : Ingame::AskToQuit();
}

void Setting::Press_coupon() { Dialog_input::Show_coupon(Get_couponReward); }

engine::Task<bool> Setting::Get_couponReward(Reward_records rewards, std::string receipt) {
    return Claim::Run({"coupon", std::move(rewards), Payment::Receipt(std::move(receipt))});
}

void Setting::Reset_ingame() { Ingame::ResetAndRestart(); }
void Setting::Process_quit() { states::Quit(); }

// --- What the window shows

void Setting::SetUI() {
    SetUI_texts();
    for (const Switch& each : switches) SetSwitch(trContent().Get(each.button), each.isOn());
    SetUI_btnCoupon();
    SetUI_data();
}

void Setting::SetUI_texts() {
    // Built anew at each call, because the words on btn_quit depend on whether a battle is on.
    const std::pair<const char*, TextId> texts[] = {
        {"top/t_title", text::settings},
        {"scrollview/version/t_title", text::gameName},
        {"scrollview/service/t_nickname", text::userId},
        {"btns/btn_quit/t", states::isIngamePlay ? text::giveUp : text::quit},
        {"scrollview/viewport/content/account/tap/t", text::account},
        {"scrollview/viewport/content/faq/tap/t", text::help},
        {"scrollview/viewport/content/faq/desc_faq/t", text::supportDesc},
        {"scrollview/viewport/content/faq/btn_support/t_title", text::support},
        {"scrollview/viewport/content/faq/btn_email/t_title", text::supportEmail},
    };
    engine::Node& layout = tr().Get("layout");
    for (const auto& [path, id] : texts) layout.Get<engine::Text>(path).SetText(json::strUI(id));
    layout.Get<engine::Text>("scrollview/version/num/t_version").SetText(v::strAppVersion());
    layout.Get<engine::Text>("scrollview/service/t_value").SetText(firebase::uid());
    for (const Switch& each : switches) {
        if (!each.titleId) continue;
        engine::Node& button = trContent().Get(each.button);
        button.Get<engine::Text>("t_title").SetText(json::strUI(*each.titleId));
        button.Get<engine::Text>("t_desc").SetText(json::strUI(*each.descId));
    }
}

void Setting::SetSwitch(engine::Node& button, bool isOn) {
    button.Get<engine::Image>("icon").SetPicture(isOn ? "ui/btn_switch_on" : "ui/btn_switch_off");
}

// Versions that are newer than the configuration allows take no coupons: some stores forbid them.
void Setting::SetUI_btnCoupon() {
    engine::Node& button = trContent().Get("btn_coupon");
    // The limit itself still counts: with VERSION_COUPON at 120, version 120 shows the button and
    // 121 hides it. In play it is hidden whatever the version.
    button.SetActive(configs::version_current() <= configs::VERSION_COUPON && !states::isIngamePlay);
    button.Get<engine::Text>("t_title").SetText(json::strUI(text::couponCode));
}

// --- The copy of the save in the cloud

void Setting::SetUI_data() {
    const SignInStatus status = states::signInStatus();
    const bool hasAccount = status == SignInStatus::SignedInGoogle || status == SignInStatus::SignedInApple;
    engine::Node& data = trContent().Get("data");
    data.SetActive(hasAccount && !states::isIngamePlay);
    data.Get<engine::Text>("tap/t").SetText(json::strUI(text::saveData));
    data.Get<engine::Text>("desc/t").SetText(json::strUI(text::uploadDesc));
    const int cooltime = config_cooltime::btnUploadData;
    if (TimeManager_stamp::isFinish(uploadStamp, cooltime)) {
        SetUI_data_finishedCool();
        return;
    }
    uploadButton().Get("dis").SetActive(true);
    // SetUI comes by here at each opening of the window, and a countdown that is already there
    // must not get a second one beside it.
    if (uploadButton().Find<UI_leftTime>()) return;
    uploadButton().Add<UI_leftTime>().Init(uploadButton().Get<engine::Text>("t_title"), uploadStamp, cooltime,
                                           SetUI_data_finishedCool);
}

void Setting::SetUI_data_finishedCool() {
    // The countdown goes first, as it was given the same t_title that gets its normal words back
    // below.
    stopCountdown();
    uploadButton().Get("dis").SetActive(false);
    uploadButton().Get<engine::Text>("t_title").SetText(json::strUI(text::upload));
}

// Checks the sign-in, then the loaded data and the pause, before anything is stamped, so a refused
// press doesn't start a new pause.
engine::Task<> Setting::Press_upload() {
    const SignInStatus status = states::signInStatus();
    if (status == SignInStatus::SignedInGuest || status == SignInStatus::Unsigned) {
        Toast::Show(json::strUI(text::signInFirst), "negative");
        co_return;
    }
    if (states::gameDataStatus() != GameDataStatus::Loaded ||
        !TimeManager_stamp::isFinish(uploadStamp, config_cooltime::btnUploadData)) {
        Toast::Show(json::strUI(text::tryAgainLater), "negative");
        co_return;
    }
    Waiting::Show();
    TimeManager_stamp::Check(uploadStamp);  // a failed upload waits its turn, too
    const bool isUploaded = co_await uploadEverything();
    // The old countdown has to go first: SetUI_data keeps one that it finds, and the new stamp
    // needs a fresh one.
    stopCountdown();
    SetUI_data();
    Toast::Show(json::strUI(isUploaded ? text::storedInCloud : text::tryAgainLater), "negative");
    Waiting::Hide();
}

// --- The screen

void Setting::Press_vSync() {
    Sound::Playsfx("click");
    Setting_screen::Toggle_vSync();
    userData::Save_system();
}

void Setting::Press_windowed() { Setting_screen::Set_windowed(); }
void Setting::Press_fullScreen() { Setting_screen::Set_full(); }
void Setting::Press_res(const std::string& /*type*/) { Sound::Playsfx("click"); }

void Setting::SetUI_resolution() {
    const engine::Vec2 screen = engine::Display::Size();
    // Displays up to 2.1 times as high as wide get 1, taller ones get less. 1080 x 1920 gives 1.7
    // - 0.59 = 1.11, cut to 1, while 1080 x 2400 gives 1.7 - 0.74 = 0.96. The width must not be
    // zero.
    v::trCanvas().Get<engine::ScreenRoot>().SetMatch(std::min(1.0f, 1.7f - screen.y / screen.x / 3));
}

void Setting::CheckLabelTest() {
    engine::Node* label = v::trUI().Find("server");
    if (!label) return;
    // A live build removes the label altogether; a test build shows it with the app's version and
    // the cheat state, for example "CHEAT : False".
    if (config_system::isLive()) {
        label->Destroy();
        return;
    }
    label->SetActive(true);
    label->Get("bg").SetActive(true);
    label->Get<engine::Image>("bg").SetColor(v::color_black.WithAlpha(0.5882353f));
    const std::string flag = config_system::isCheat() ? "True" : "False";
    label->Get<engine::Text>("bg/t").SetText(
        tool::Set_red("TEST " + engine::Device::AppVersion() + "\nCHEAT : " + flag));
}

}  // namespace orvanthal
