/*
 * Shows the welcome window and leads from its start button to the guest sign-in. The waiting sign
 * is hidden once the window is ready and shown again when start is pressed.
 */
#include "account/signin/dialog_agreement.h"

#include "account/login/Dialog_login.h"
#include "app/tool/tool.h"
#include "app/windows/Waiting.h"
#include "data/json.h"

namespace orvanthal {

void dialog_agreement::Show() {
    // When Open gives false, the labels, the handlers and the waiting sign stay as they are.
    if (!window.Open()) return;
    window.Label("layout/t_desc", text::welcome);
    window.Label("layout/btns/btn_start/t", text::start);
    window.Label("layout/btns_view/btn_terms/t", text::termsOfService);
    window.Label("layout/btns_view/btn_privacy/t", text::privacy);
    window.Button("layout/btns_view/btn_terms").OnPress(Press_terms);
    window.Button("layout/btns_view/btn_privacy").OnPress(Press_privacy);
    window.Button("layout/btns/btn_start").OnPress(Press_start);
    Waiting::Hide();
}

void dialog_agreement::Hide() { window.Close(); }

void dialog_agreement::Press_terms() { tool::Open_url("url_term"); }
void dialog_agreement::Press_privacy() { tool::Open_url("url_privacy"); }

void dialog_agreement::Press_start() {
    // The waiting sign comes up before the window closes, so the sign-in starts behind it.
    Waiting::Show();
    Hide();
    Dialog_login::Set_SignIn_guest().Detach();
}

}  // namespace orvanthal
