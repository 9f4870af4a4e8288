/*
 * Runs the language part of the settings: one button per supported code, a marker on the current
 * one, and a change that the player confirms first. A press only stores its code in toLanguage and
 * opens a question; ChangeLanguage takes no argument and reads the code from there. Pre wires and
 * names the buttons, while SetUI can run again whenever the window has to show the present state.
 */
#include "account/settings/Setting_language.h"

#include <algorithm>

#include "account/settings/Setting.h"
#include "app/config/configs.h"
#include "app/sound/Sound.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "data/json.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

engine::Node& trLanguage() { return Setting::trContent().Get("language"); }

engine::Node& buttonOf(std::string_view code) { return trLanguage().Get("btn_" + std::string(code)); }

}  // namespace

void Setting_language::Pre() {
    for (const std::string_view code : configs::SUPPORT_LANGUAGES) {
        engine::Node& button = buttonOf(code);
        // The handler keeps its own string, so it does not depend on the view from the loop.
        button.Get<engine::Button>().OnPress([code = std::string(code)] { Press_language(code); });
        button.Get<engine::Text>("t").SetText(json::strUI_fixedLanguage(text::languageName, code));
    }
}

// There is no other language in the middle of a battle.
void Setting_language::SetUI() {
    trLanguage().SetActive(!states::isIngamePlay);
    trLanguage().Get<engine::Text>("tap/t").SetText(json::strUI(text::language));
    Set_languageBtns();
    Set_languageSelectors();
}

void Setting_language::Set_languageBtns() {
    for (engine::Node* button : trLanguage().Children()) {
        // Other children, such as the "tap" label, keep their state.
        if (!button->Name().starts_with("btn_")) continue;
        // Drops the four characters of "btn_", so "btn_en" gives "en". English shows even when the
        // list lacks it; another code has to be listed.
        const std::string code = button->Name().substr(4);
        button->SetActive(code == "en" || std::ranges::count(configs::SUPPORT_LANGUAGES, code) > 0);
    }
}

void Setting_language::Set_languageSelectors() {
    for (const std::string_view code : configs::SUPPORT_LANGUAGES) {
        // A current language outside the list leaves all these selectors dark.
        buttonOf(code).Get("selector").SetActive(code == userData::language());
    }
}

void Setting_language::Press_language(const std::string& code) {
    toLanguage = code;
    Dialog_notice::Ask(json::strUI(text::changeLanguage), json::strUI(text::gameMustRestart), ChangeLanguage,
                       "submit_changeLanguage");
}

void Setting_language::ChangeLanguage() {
    // The new code must be in userData before the save, or the old one would be written.
    userData::Set_language(toLanguage);
    userData::Save_system();
    tool::SetFontAll();
    Title::Show_restart();
}

// Changes userData and redraws at once, without the question, the save or the return to the title.
void Setting_language::Set_language(const std::string& code) {
    Sound::Playsfx("click");
    userData::Set_language(code);
    Setting::Refresh();
    Set_languageSelectors();
}

}  // namespace orvanthal
