/*
 * Opens a window of fixed texts, binds both of its buttons to Hide, and writes the words only once
 * the window has opened.
 */
#include "dialogs/Dialog_infoLevel.h"

#include "data/json.h"

namespace orvanthal {

void Dialog_infoLevel::Show() {
    if (!window.Open()) return;
    window.Button("btn_close").OnPress(Hide);
    window.Button("layout/btns/btn_ok").OnPress(Hide);
    SetUI();
}

void Dialog_infoLevel::SetUI() {
    window.Text("layout/t_title").SetText(json::strUI(201));
    window.Text("layout/t_desc").SetText(json::strUI(190));
    window.Text("layout/btns/btn_ok/t").SetText(json::strUI(41));
}

}  // namespace orvanthal
