/*
 * Shows the system messages, one window for each pair of row and code, and acts on their OK
 * button. Open finds or makes the window, puts it in front and notes it in newest and its row in
 * selected_id. SetTexts and ShowQuit write to newest, so Open has to run before them, and Press_ok
 * decides by selected_id what a press does. Two tasks wait frame by frame for a press and hide the
 * splash meanwhile.
 */
#include "app/windows/Dialog_system.h"

#include <algorithm>
#include <utility>

#include "app/config/configs.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/widgets/StaysInFront.h"
#include "app/windows/Waiting.h"
#include "data/json.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Rows of the texts that ship with the app.
enum Row {
    maintenance = 0,
    update = 1,
    noInternet = 2,
    error = 3,
    quit = 13,
    saveFailed = 172,
    alreadyOpen = 173,
    storageFailed = 174,
    noConnection = 175,
    guestLost = 177,
    blocked = 288,
    forGood = 297
};

// The caption of the OK button is itself a row of the shipped texts, so callers pass the result on
// to textOf.
int buttonOf(int row) { return tool::ToInt(json::strs_system().At(row).btn_id); }

// In the language of the device: the player's own may not be known yet.
std::string textOf(int row) {
    // There is no fallback to another language: a text that lacks the device's one comes out
    // empty.
    const std::string* text = json::strs_system().At(row).texts.Find(v::system_language());
    return text ? *text : "";
}

// "2027-01-31T23:59:00", followed by nothing, "Z" or a zone such as "+09:00".
DateTime toDateTime(const std::string& text) {
    // The first 19 characters hold date and time; without their separators "2027-01-31T23:59:00"
    // becomes "20270131235900".
    std::string digits = text.substr(0, 19);
    std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
    const DateTime local = tool::StrToDateTime(digits);
    // With nothing or "Z" behind it the text has 19 or 20 characters and is taken as it stands; a
    // zone makes it 25.
    if (text.size() < 25) return local;
    const auto zone = std::chrono::hours(tool::ToInt(text.substr(20, 2))) +
                      std::chrono::minutes(tool::ToInt(text.substr(23, 2)));
    // A zone ahead of UTC is taken off, one behind it is added: "23:59:00+09:00" gives 14:59 and
    // "23:59:00-05:00" gives 04:59 of the next day.
    return text[19] == '-' ? local + zone : local - zone;
}

// Takes the splash away for good, for messages after which the start doesn't go on. Where it does
// go on, showSplash hides it for a while instead.
void removeSplash() {
    if (engine::Node* splash = engine::Scene::Find("splash")) splash->Destroy();
}

// It stands before all messages.
void showSplash(bool isShown) {
    if (engine::Node* splash = engine::Scene::Find("splash")) splash->SetActive(isShown);
}

std::string yellowDate(DateTime date) { return tool::Set_yellow(tool::MakeLocalizedDate(date)); }

// After all others the game ends.
bool leadsOn(int row) { return row == guestLost || row == saveFailed; }

}  // namespace

void Dialog_system::Show_error(const std::string& code) {
    tool::tshow("------------------------------- ERROR CODE : " + code);
    // Without a line everything fails: the player is told of the one thing that can be mended.
    // At once, for the line may be back before the next check, while nothing is saved any more.
    if (tool::is_online()) {
        Show(error, code);
    } else {
        Show_needInternet();
    }
    // Comes after either branch, as the splash would cover both messages.
    removeSplash();
}

void Dialog_system::Show_alreadyOpen() {
    Show(alreadyOpen);
    removeSplash();
}

void Dialog_system::Show_storageError() {
    Show(storageFailed);
    removeSplash();
}

void Dialog_system::Show_breaktime() {
    // Without the system data the message falls back on the shipped texts, in the language of the
    // device.
    if (userData::data_sys.empty()) {
        Show(maintenance, "", true);
        return;
    }
    // While the window is still open its texts and its quit button stand already, so a repeated
    // check only brings it to the front.
    if (!Open(maintenance)) return;
    ShowQuit(json::strUI(text::quit));
    SetTexts(json::strUI(text::maintenance), json::strUI(text::ok));
}

void Dialog_system::Show_versionUpdate() {
    Show(update);
    // Open sets newest even when the window was there before, so this moves the right one in both
    // cases.
    newest->SetParentKeepLocal(v::trCanvas());
    showSplash(false);
    Title::Show_bare();
}

void Dialog_system::Show_needInternet() { Show(noInternet); }
void Dialog_system::Hide_needInternet() { Hide(noInternet); }

// The regular check of the line may have opened the window before, and brings it to the front again.
engine::Task<> Dialog_system::UntilTryAgain() {
    Show_needInternet();
    ShowQuit(textOf(quit));
    SetTexts(textOf(noConnection), textOf(buttonOf(noConnection)));
    showSplash(false);
    // Press_ok clears the flag when the player presses OK on this message, and that ends the loop
    // below.
    isStartWaiting = true;
    while (isStartWaiting) co_await engine::NextFrame();
    showSplash(true);
    Hide_needInternet();
}

engine::Task<> Dialog_system::UntilNewGame(std::string uid) {
    Show(guestLost, "", true);
    // Show has put in the raw text, which still contains the placeholders; this writes the filled
    // one over it.
    SetTexts(Filled(textOf(guestLost),
                    {{"{email}", tool::Set_yellow(configs::URL_EMAIL)}, {"{id}", tool::Set_yellow(uid)}}),
             textOf(buttonOf(guestLost)));
    bool isWished = false;
    auto& button = newest->Get<engine::Button>("layout/btns/btn_ok");
    // Open has bound Press_ok, which would quit the game for this row. It has to go before the
    // button can mean a new beginning.
    button.RemoveListeners();
    // The reference stays good while the task waits, because the variable lives in the task's own
    // frame.
    button.OnPress([&isWished] { isWished = true; });
    showSplash(false);
    while (!isWished) co_await engine::NextFrame();
    showSplash(true);
    Hide(guestLost);
}

void Dialog_system::Show_noDiroz() {
    tool::tshow("------------------------------ 333333");
    Show(error);
}

void Dialog_system::Show_timeError() { Show(blocked); }
void Dialog_system::Show_saveError() { Show(saveFailed); }

void Dialog_system::Hide_saveError() { Hide(saveFailed); }

void Dialog_system::Hide(int row) {
    // Only a window without an error code can be found here. A copy of the reference is held while
    // the window is removed.
    const engine::Ref<engine::Node> window = windows[{row, ""}];
    if (!window) return;
    tool::RemoveScreen(*window, "");
    // A different message may have been opened since; its row must stay, or its button would act
    // for no row.
    if (selected_id == row) selected_id = -1;
    // All these windows share one code, so it is taken out only when no other of them is left
    // among the dialogs.
    if (!v::trDialogs().Find("dialog_system")) states::openedWindows.Remove("dialog_system");
}

void Dialog_system::Show_blockAccount(const std::string& permanent, const std::string& expireDate,
                                      const std::string& timeUntilExpire) {
    if (!Open(blocked)) return;
    newest->SetParentKeepLocal(v::trUI());
    std::string text = json::strUI_system(blocked);
    if (permanent == "Y") {
        // The whole span "{from} ~ {to}" gives way to a single wording, since a block for good has
        // no dates.
        text = Filled(text, {{"{from} ~ {to}", tool::Set_yellow(json::strUI_system(forGood))}});
    } else {
        const DateTime from = toDateTime(expireDate);
        // The end is counted from the start of the block, not from now: a start at 23:59:00 and
        // "3600" give 00:59:00 on the next day.
        const DateTime to = from + std::chrono::seconds(tool::ToInt(timeUntilExpire));
        text = Filled(text, {{"{from}", yellowDate(from)}, {"{to}", yellowDate(to)}});
    }
    SetTexts(Filled(text, {{"{id}", tool::Set_yellow(userData::openid())},
                           {"{email}", tool::Set_yellow(configs::URL_EMAIL)}}),
             json::strUI_system(buttonOf(blocked)));
    removeSplash();
}

void Dialog_system::Show(int row, const std::string& code, bool hasQuit) {
    if (!Open(row, code)) return;
    if (hasQuit) ShowQuit(textOf(quit));
    // An error with the code "7" gets a second line "ERROR CODE : 7"; an empty code adds nothing.
    SetTexts(textOf(row) + (code.empty() ? "" : "\nERROR CODE : " + code), textOf(buttonOf(row)));
}

// Puts the message in front. False when its window was open already.
bool Dialog_system::Open(int row, const std::string& code) {
    // The busy overlay takes every touch, so it has to be gone before the player can press a
    // button of the message.
    Waiting::Hide();
    // Set for a window that is already open too: Press_ok goes by the row opened last.
    selected_id = row;
    // A reference into the map, so a window made below is kept there. The code is part of the key:
    // the same row with two codes gives two windows.
    engine::Ref<engine::Node>& window = windows[{row, code}];
    const bool isNew = !window;
    if (isNew) {
        window = tool::MakeScreen_dialog("dialog_system", "dialog_system");
        window->Get<engine::Image>("layout/t_title").SetPicture(Title::LogoFor(v::system_language()));
        window->Get<engine::Button>("layout/btns/btn_ok").OnPress(Press_ok);
        window->Add<StaysInFront>();
    }
    window->SetAsLast();
    newest = window;
    return isNew;
}

void Dialog_system::SetTexts(const std::string& message, const std::string& ok) {
    newest->Get<engine::Text>("layout/t_desc").SetText(message);
    newest->Get<engine::Text>("layout/btns/btn_ok/t").SetText(ok);
}

void Dialog_system::ShowQuit(const std::string& caption) {
    engine::Node& button = newest->Get("layout/btns/btn_quit");
    button.SetActive(true);
    button.Get<engine::Text>("t").SetText(caption);
    button.Get<engine::Button>().OnPress(states::Quit);
}

bool Dialog_system::IsFatalOpen() {
    // Entries stay in the map after their window is gone, so each reference is tested as well as
    // its row.
    return std::ranges::any_of(windows, [](const auto& message) {
        const auto& [key, window] = message;
        return window && !leadsOn(key.first);
    });
}

void Dialog_system::Press_ok() {
    if (selected_id == saveFailed) return Hide_saveError();  // quitting would lose just what isn't saved yet
    // Only a press during UntilTryAgain ends here, and it clears the flag; at other times the same
    // message falls through to quitting.
    if (selected_id == noInternet && std::exchange(isStartWaiting, false)) return;
    // The page for the update is opened first, then the game quits as it does for the remaining
    // rows.
    if (selected_id == update) tool::Open_url("url_google");
    states::Quit();
}

}  // namespace orvanthal
