/*
 * Opens a window of fixed texts about the player's level, with Hide given both to the window and
 * its OK button.
 */
#include "dialogs/info/Dialog_infoLevel.h"

namespace orvanthal {

void Dialog_infoLevel::Show() {
    if (!window.Open(Hide)) return;
    window.Button("layout/btns/btn_ok").OnPress(Hide);
    SetUI();
}

void Dialog_infoLevel::SetUI() {
    window.Label("layout/t_title", text::level);
    window.Label("layout/t_desc", text::playerLevelDesc);
    window.Label("layout/btns/btn_ok/t", text::ok);
}

}  // namespace orvanthal
