/*
 * Wires the two buttons of the consent window, fills in its words and records a yes. The buttons
 * work from start() on, while the words appear once Init or SetUI_labels has run. A yes goes into
 * the fields and the prefs; a no just opens a dialog and leaves both as they were.
 */
#include "account/prompts/Gdpr.h"

#include "app/state/states.h"
#include "app/windows/Dialog.h"
#include "data/json.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/persistence/prefs.h"

namespace orvanthal {

void Gdpr::start() {
    GetNode().Get<engine::Button>("layout/bottom/btn_agree").OnPress([this] { Press_agree(); });
    GetNode().Get<engine::Button>("layout/bottom/btn_disagree").OnPress([this] { Press_disagree(); });
}

void Gdpr::SetUI_labels() {
    engine::Node& layout = GetNode().Get("layout");
    layout.Get<engine::Text>("scrollView/title/t_title").SetText(json::strUI(text::privacyPolicy));
    layout.Get<engine::Text>("scrollView/viewport/content/t_desc").SetText(json::strUI(text::dataConsent));
    layout.Get<engine::Text>("bottom/btn_agree/t").SetText(json::strUI(text::agree));
    layout.Get<engine::Text>("bottom/btn_disagree/t").SetText(json::strUI(text::disagree));
}

void Gdpr::Press_agree() {
    isChecked = true;
    // One reading of the clock serves both the field and the stored date, so the two agree.
    checkedDate = states::time->getNow();
    prefs::Set_data("gdpr_isChecked", "bool", isChecked);
    prefs::Set_data("gdpr_checkedDate", "datetime", checkedDate);
}

void Gdpr::Press_disagree() { Dialog::Show("disagreeGdpr"); }

}  // namespace orvanthal
