/*
 * Takes the game from the bare scene to the title in a fixed chain: data folder, settings,
 * services, clock, configuration, version, tables. The splash bar is filled between the steps, and
 * the waits for the next frame let it be drawn. A step that can't go on shows its own message and
 * reports false, and the chain ends there without a title. Only a missing connection is asked
 * about again, in a loop. Exceptions that no step catches go up to the caller of Init.
 */
#include <cmath>
#include <optional>
#include <string>

#include "account/login/Dialog_login.h"
#include "account/signin/dialog_agreement.h"
#include "app/config/config_system.h"
#include "app/config/configs.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Dialog.h"
#include "app/windows/Dialog_system.h"
#include "app/windows/Waiting.h"
#include "backend/documents/firebase_store.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal.h"
#include "data/json.h"
#include "platform/auth/Auth.h"
#include "platform/base/Errors.h"
#include "platform/device/Device.h"
#include "platform/documents/Documents.h"
#include "platform/drawing/Display.h"
#include "platform/files/Files.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Image.h"
#include "player/persistence/SaveTrouble.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// The clock is added once; a further call finds it and does nothing.
void startClock() {
    if (!states::time) states::time = v::trSystem().Add<time>();
}

// A game that was just closed may still be writing.
engine::Task<bool> holdDataFolder() {
    // 30 tries with 0.1 seconds after each make about 3 seconds before the player is told that the
    // game is open already.
    constexpr int tries = 30;
    for (int i = 0; i < tries; ++i) {
        if (engine::Files::HoldDataFolder()) co_return true;
        co_await engine::WaitRealSeconds(0.1f);
    }
    Dialog_system::Show_alreadyOpen();
    co_return false;
}

// Settings that name no usable project are for whoever publishes the game to mend: the message says how.
engine::Task<bool> startServices() {
    try {
        co_await firebase::Init();
    } catch (const engine::AuthError& error) {
        Dialog_system::Show_error(error.what());
        co_return false;
    }
    co_return true;
}

// With a session that the identity service takes no more, every call would fail. False: the player is told
// why the start ends here.
engine::Task<bool> admitPlayer() {
    using Reason = engine::AuthError::Reason;
    // Nobody signed in means no session to test, and offline it can't be tested. Both go on, and
    // readConfiguration deals with the missing connection.
    if (!firebase::isSigned() || !tool::is_online()) co_return true;
    std::optional<Reason> refusal;
    try {
        // The token itself is not used: what counts is whether the call throws.
        co_await engine::Auth::IdToken();
    } catch (const engine::AuthError& error) {
        // C++ allows no co_await in a catch block, so the reason is carried out and acted on
        // below.
        refusal = error.reason;
    }
    if (refusal == Reason::Blocked) {
        userData::Set_openid(firebase::uid());  // by which the message names the account
        Dialog_system::Show_blockAccount("Y", "", "");
        co_return false;
    }
    // A guest has no other way in.
    if (refusal == Reason::SessionEnded && firebase::isGuest()) {
        // Afterwards the guest goes on to the sign-out below like any other ended session.
        co_await Dialog_system::UntilNewGame(firebase::uid());
    }
    // Refusals for other reasons leave the player signed in. After a sign-out the boot ends at the
    // agreement instead of the login.
    if (refusal == Reason::SessionEnded || refusal == Reason::NotSignedIn) firebase::SignOut();
    co_return true;
}

// What is wrong with the configuration, in words or as a code; empty when it was read. Nothing while the
// service can't be reached.
engine::Task<std::optional<std::string>> readConfiguration() {
    const bool isLive = config_system::isLive();
    const std::string document = isLive ? "live" : "test";
    if (!tool::is_online()) co_return std::nullopt;
    try {
        const ServerResult result = co_await firebase_store::Get_configsAll(document);
        if (result == ServerResult::Success) co_return "";
    } catch (const engine::DocumentError& error) {
        // Everybody may read this document, so a refusal means a project that nobody has set up yet.
        if (error.reason != engine::DocumentError::Reason::Refused) co_return std::nullopt;
        co_return error.what();
    }
    // The code tells which document could not be read: FRCL for live, FRCT for test.
    co_return isLive ? "FRCL" : "FRCT";
}

// Goes round until there is a clear answer. The player is admitted anew in each round, because a
// session that was skipped offline can be tested once the connection is back.
engine::Task<bool> loadConfiguration() {
    for (;;) {
        const bool isAdmitted = co_await admitPlayer();
        if (!isAdmitted) co_return false;
        const std::optional<std::string> problem = co_await readConfiguration();
        if (problem) {
            Dialog_system::Hide_needInternet();  // the regular check may have opened it meanwhile
            if (!problem->empty()) Dialog_system::Show_error(*problem);
            // An empty text is success: "" gives true, while "FRCL" shows the error and gives
            // false.
            co_return problem->empty();
        }
        co_await Dialog_system::UntilTryAgain();
    }
}

engine::Task<bool> loadTables() {
    // Starts as Error, so that an exception ends in the same message as a failed download.
    ServerResult result = ServerResult::Error;
    try {
        result = co_await json::DownloadAndParse_Async();
    } catch (...) {
        // A broken table must not leave the player before a splash that stands still.
        engine::Errors::Report("loading the tables", std::current_exception());
    }
    if (result != ServerResult::Success) Dialog_system::Show_error("JSN");
    co_return result == ServerResult::Success;
}

}  // namespace

engine::Task<> states::Init() {
    ApplyOptimalFrameRate();
    co_await engine::NextFrame();
    Init_sceneObj();
    // Comes before the saves are touched, so that two running games don't write to the same
    // folder.
    const bool isAlone = co_await holdDataFolder();
    if (!isAlone) co_return;
    SaveTrouble::Begin();
    co_await engine::NextFrame();
    Set_processBar(0);
    co_await engine::NextFrame();

    Set_processBar(0.1f);
    config_system::Pre();
    co_await engine::NextFrame();

    Set_processBar(0.2f);
    anal::Track_start_plugin();
    startClock();
    const bool isServed = co_await startServices();
    if (!isServed) co_return;
    co_await states::time->UntilTold();
    co_await engine::NextFrame();

    Set_processBar(0.3f);
    co_await userData::Load_system();
    const bool isConfigured = co_await loadConfiguration();
    if (!isConfigured) co_return;
    // Compares with configs::VERSION_MIN, so the configuration has to be in by now.
    if (!Check_appVersion()) {
        Waiting::Hide();
        co_return;
    }
    co_await engine::NextFrame();
    // No work is done here: the bar moves on by one step per frame.
    for (const float share : {0.4f, 0.5f, 0.6f}) {
        Set_processBar(share);
        co_await engine::NextFrame();
    }

    Set_processBar(0.7f);
    userData::Load_info_account();
    co_await engine::NextFrame();

    Set_processBar(0.8f);
    anal::Track_start_loadJson();
    const bool isLoaded = co_await loadTables();
    if (!isLoaded) co_return;
    co_await engine::WaitRealSeconds(0.5f);
    co_await engine::NextFrame();
    Set_processBar(0.9f);
    anal::Track_end_loadJson();
    // The last use of the bar, since Title::Show destroys the splash.
    Set_processBar(1);

    Title::Show();
    if (firebase::isSigned()) {
        Dialog_login::Show("title").Detach();
    } else {
        dialog_agreement::Show();
    }
}

void states::ApplyOptimalFrameRate() {
    // Rounded, not cut off: a display at 59.94 Hz gives 60, not 59.
    const int rate = static_cast<int>(std::lround(engine::Display::RefreshRate()));
    engine::Display::SetTargetFrameRate(rate);
    tool::tshow("AOS : targetFrameRate = " + std::to_string(rate));
}

void states::Init_sceneObj() {
    engine::Node& ui = v::trUI();
    if (engine::Node* label = ui.Find("server")) label->SetActive(false);
    v::trDialogs().DestroyChildren();
    for (engine::Node* window : v::trWindow().Children()) {
        const std::string& name = window->Name();
        // Nodes with "layer" in their name and the splash keep their state. Hiding the splash
        // would take the progress bar out of sight during the boot.
        if (name.find("layer") == std::string::npos && name != "splash") window->SetActive(false);
    }
    for (engine::Node* dialog : ui.Get("dialog").Children()) dialog->SetActive(false);
    ui.Get("window/bg").SetActive(true);
    tool::tshow("+++ init scene obj");
}

// Takes the filled share from 0 to 1. Without a splash the call does nothing.
void states::Set_processBar(float f) {
    if (engine::Node* splash = engine::Scene::Find("splash")) {
        splash->Get<engine::Image>("progress/bar").SetFill(f);
    }
}

// False stops the boot, with the update dialog open. A version equal to the minimum still passes.
bool states::Check_appVersion() {
    tool::tshow("version min : " + tool::StrF2(configs::VERSION_MIN));
    // Written before the comparison, so a version that is turned away is noted too.
    userData::data_sys.Set("last_version", engine::Device::AppVersion());
    if (configs::version_current() >= configs::VERSION_MIN) {
        tool::tshow("<color=yellow>CHECKED. VERSION OK</color>");
        return true;
    }
    tool::tshow("<color=orange>ERROR. VERSION LOW</color>");
    Dialog::Show_versionUpdate();
    return false;
}

}  // namespace orvanthal
