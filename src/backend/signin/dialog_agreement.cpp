/*
 * Shows the agreement window that comes before a guest sign-in: two buttons open the terms and the
 * privacy text, the third closes the window and starts signing in.
 */
#include "backend/signin/dialog_agreement.h"

#include "account/login/Dialog_login.h"
#include "app/tool/tool.h"
#include "app/windows/Waiting.h"
#include "data/json.h"

namespace orvanthal {

void dialog_agreement::Show() {
    // When the window doesn't open, the waiting screen isn't taken down either.
    if (!window.Open()) return;
    window.Text("layout/t_desc").SetText(json::strUI(9091));
    window.Text("layout/btns/btn_start/t").SetText(json::strUI(9090));
    window.Text("layout/btns_view/btn_terms/t").SetText(json::strUI(940));
    window.Text("layout/btns_view/btn_privacy/t").SetText(json::strUI(9092));
    window.Button("layout/btns_view/btn_terms").OnPress(Press_terms);
    window.Button("layout/btns_view/btn_privacy").OnPress(Press_privacy);
    window.Button("layout/btns/btn_start").OnPress(Press_start);
    Waiting::Hide();
}

void dialog_agreement::Hide() { window.Close(); }

void dialog_agreement::Press_terms() { tool::Open_url("url_term"); }
void dialog_agreement::Press_privacy() { tool::Open_url("url_privacy"); }

void dialog_agreement::Press_start() {
    Waiting::Show();
    Hide();
    // Detached, because a button handler can't await; the result isn't read here.
    Dialog_login::Set_SignIn_guest().Detach();
}

}  // namespace orvanthal
