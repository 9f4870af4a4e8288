/*
 * Wires and labels the settings button that opens "url_notice": Pre must have run for a press to
 * work, while SetUI sets only the words and can be repeated at each opening.
 */
#include "account/settings/Setting_contact.h"

#include "account/settings/Setting.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"

namespace orvanthal {

void Setting_contact::Pre() {
    Setting::trContent().Get<engine::Button>("faq/btn_discord").OnPress(Press_discord);
}

void Setting_contact::SetUI() {
    Setting::trContent().Get<engine::Text>("faq/btn_discord/t_title").SetText(json::strUI(text::notices));
}

void Setting_contact::Press_discord() { tool::Open_url("url_notice"); }
void Setting_contact::Press_close() { Setting::Hide(); }
void Setting_contact::Press_quit() { states::Quit(); }

}  // namespace orvanthal
