/*
 * Switches the "hotkey" group of the settings list off and labels its rows all the same.
 */
#include "account/settings/Setting_hotkey.h"

#include "account/settings/Setting.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "platform/ui/Text.h"

namespace orvanthal {

void Setting_hotkey::Pre() {
    Setting::trContent().Get("hotkey").SetActive(false);
    SetUI();
}

void Setting_hotkey::SetUI() {
    // Touches the words only: whether the group can be seen is left as Pre set it.
    engine::Node& list = Setting::trContent().Get("hotkey");
    tool::SetLabel(list.Get<engine::Text>("tap/t_desc"), json::strUI(text::upgrade));
    tool::SetLabel(list.Get<engine::Text>("quest/t_desc"), json::strUI(text::quests));
    tool::SetLabel(list.Get<engine::Text>("setting/t_desc"), json::strUI(text::settings));
}

}  // namespace orvanthal
