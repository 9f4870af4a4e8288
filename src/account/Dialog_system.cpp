/*
 * Builds the message windows whose buttons quit the app. Open makes a window and puts it in
 * newest, and the callers then fill newest with texts, so Open has to come first. Most messages go
 * through Show, with words shipped in the app. One handler serves the OK button of every window
 * and goes by selected_id, which holds the message opened last.
 */
#include "account/Dialog_system.h"

#include "app/Title.h"
#include "app/Waiting.h"
#include "app/states.h"
#include "app/tool.h"
#include "app/v.h"
#include "data/json.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Rows of the texts that ship with the app.
enum Row { maintenance = 0, update = 1, noInternet = 2, error = 3, quit = 13, saveFailed = 172 };

const SystemText& row(int id) { return json::strs_system().At(id); }

// In the language of the device: the player's own may not be known yet.
std::string textOf(int id) {
    const std::string* text = row(id).texts.Find(v::system_language());
    // A language that the row lacks gives an empty text, not one in another language.
    return text ? *text : "";
}

}  // namespace

void Dialog_system::Show_error(const std::string& code) {
    tool::tshow("------------------------------- ERROR CODE : " + code);
    Show(error, code);
    if (engine::Node* splash = engine::Scene::Find("splash")) splash->Destroy();
}

void Dialog_system::Show_breaktime() {
    // Without data_sys the shipped words are used; otherwise they come from strUI. The quit button
    // is there in both cases.
    if (userData::data_sys.empty()) {
        Show(maintenance, "", true);
        return;
    }
    Open();
    // Show is not called on this way, so this is set by hand; a value left by the update message
    // would make OK open a page.
    selected_id = maintenance;
    ShowQuit(json::strUI(4));
    newest->Get<engine::Text>("layout/t_desc").SetText(json::strUI(8012));
    newest->Get<engine::Text>("layout/btns/btn_ok/t").SetText(json::strUI(199));
}

void Dialog_system::Show_versionUpdate() {
    Show(update);
    newest->SetParentKeepLocal(v::trCanvas());
    if (engine::Node* splash = engine::Scene::Find("splash")) splash->SetActive(false);
    tool::ShowLayout(v::trUI().Get("window/title"), "");
}

// Asked for every second while there is no connection: one is enough.
void Dialog_system::Show_needInternet() {
    // Both tests are needed: newest may be another message, and selected_id keeps its value after
    // a window is gone.
    if (!newest || selected_id != noInternet) Show(noInternet);
}

void Dialog_system::Show_saveError() {
    if (saveError) return;
    Show(saveFailed);
    // Kept apart from newest, which moves on with the next message: Hide_saveError has to remove
    // this window and not a later one.
    saveError = newest;
}

void Dialog_system::Hide_saveError() {
    if (!saveError) return;
    tool::RemoveScreen(*saveError, "");
    // Another message may still be open under the same name, so the entry goes only when none is
    // found.
    if (!v::trDialogs().Find("dialog_system")) states::openedWindows.Remove("dialog_system");
}

void Dialog_system::Show(int id, const std::string& code, bool hasQuit) {
    Open();
    selected_id = id;
    if (hasQuit) ShowQuit(textOf(quit));
    // The code gets a line of its own below the text, and an empty code adds nothing.
    newest->Get<engine::Text>("layout/t_desc")
        .SetText(textOf(id) + (code.empty() ? "" : "\nERROR CODE : " + code));
    // btn_id is the number of another row, kept as text: "13" would caption the button with the
    // words for quitting.
    newest->Get<engine::Text>("layout/btns/btn_ok/t").SetText(textOf(tool::ToInt(row(id).btn_id)));
    Waiting::Hide();
}

void Dialog_system::Open() {
    newest = tool::MakeScreen_dialog("dialog_system", "dialog_system");
    newest->Get<engine::Image>("layout/t_title").SetPicture(Title::LogoFor(v::system_language()));
    newest->Get<engine::Button>("layout/btns/btn_ok").OnPress(Press_ok);
}

void Dialog_system::ShowQuit(const std::string& caption) {
    engine::Node& button = newest->Get("layout/btns/btn_quit");
    button.SetActive(true);
    button.Get<engine::Text>("t").SetText(caption);
    button.Get<engine::Button>().OnPress(states::Quit);
}

void Dialog_system::Press_ok() {
    // The page is opened first, because Quit follows for every message.
    if (selected_id == update) tool::Open_url("url_google");
    states::Quit();
}

}  // namespace orvanthal
