/*
 * Runs a one-line text field and, for a nickname, decides whether the finished entry goes on to
 * the nickname dialog. Init must come first, since it stores the kind and hooks up the two edit
 * callbacks. A finished nickname is either refused through ResetNickName, which restores
 * firebase::nickname and complains in a toast, or handed to Put_nickname.
 */
#include "account/login/Inputbox.h"

#include "account/login/Dialog_nickname.h"
#include "app/windows/Toast.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/scene/Node.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"

namespace orvanthal {

void Inputbox::Init(const std::string& kind) {
    type = kind;
    auto& input = GetNode().Get<engine::InputField>();
    // Both callbacks hold a bare this, so they must not fire once this component is gone.
    input.onChanged = [this](const std::string& typed) { ValueChanged_ing(typed); };
    input.onEndEdit = [this](const std::string& typed) { ValueChanged_complete(typed); };
    input.SetLimit(15);
    input.SetText("");
    auto& hint = GetNode().Get<engine::Text>("Placeholder");
    hint.SetHasMarks(false);
    // Another kind, such as "coupon_code", keeps the placeholder words that the node already has.
    if (type == "nickname") hint.SetText(json::strUI(text::enterNickname));
    if (type == "referralcode") hint.SetText(json::strUI(text::referralCode));
}

void Inputbox::Show(const std::string& entry, const std::string& hint) {
    GetNode().Get<engine::InputField>().SetText(entry);
    GetNode().Get<engine::Text>("Placeholder").SetText(hint);
}

void Inputbox::Reset() { Show("", json::strUI(text::typeHere)); }

void Inputbox::ValueChanged_ing(const std::string& typed) {
    GetNode().Get<engine::Text>("Placeholder").SetText(typed);
}

void Inputbox::ValueChanged_complete(const std::string& typed) {
    if (type != "nickname") return;
    if (typed.empty()) return ResetNickName("empty");
    // Without this test an unchanged name would end in Put_nickname, which drops it without a
    // word.
    if (typed == firebase::nickname) return ResetNickName("same");
    Put_nickname(typed);
}

void Inputbox::ResetNickName(const std::string& reason) {
    Show(firebase::nickname, firebase::nickname);
    if (reason == "empty") Complain(text::typeSomethingFirst);
    if (reason == "same") Complain(text::nicknameIsYours);
    if (reason == "blocked") Complain(text::nicknameRules);
}

void Inputbox::Complain(TextId about) {
    Toast::Show(json::strUI(about), "negative");
    complaint = Toast::ob;
}

// A touch of the close button ends the edit, too: who leaves has nothing to mend.
void Inputbox::onDestroy() {
    // If another toast has taken the place of the remembered one, it stays.
    if (complaint == Toast::ob.Get()) Toast::Hide();
}

void Inputbox::Put_nickname(const std::string& name) {
    if (name != firebase::nickname) Dialog_nickname::SetUI_nickname(name);
}

void Inputbox::Press_block() { Toast::Show("Can not edit now", "negative"); }

bool Inputbox::isSpecialCharacters(const std::string& name) {
    return Dialog_nickname::isSpecialCharacters(name);
}

}  // namespace orvanthal
