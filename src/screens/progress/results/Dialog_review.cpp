#include "progress/results/Dialog_review.h"

#include "account/prompts/review.h"

namespace orvanthal {

void Dialog_review::Show() {
    if (!window.Open(Press_close)) return;
    window.Button("layout/btns/btn_ok").OnPress(Press_ok);
    window.Label("layout/btns/btn_ok/t", text::rateTheGame);
    window.Label("layout/t_desc", text::askForStars);
}

void Dialog_review::Press_ok() {
    review::Process();
    Hide();
}

}  // namespace orvanthal
