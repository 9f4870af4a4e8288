/*
 * Sets up a text field for its kind and, for a nickname, answers the end of editing: a different
 * name is left standing, an empty or unchanged one is replaced by the current nickname with a
 * notice.
 */
#include "account/login/Inputbox.h"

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
    input.onEndEdit = [this](const std::string& text) { ValueChanged_complete(text); };
    input.SetLimit(15);
    input.SetText("");
    auto& hint = GetNode().Get<engine::Text>("Placeholder");
    if (type == "nickname") hint.SetText(json::strUI(text::enterNickname));
    if (type == "referralcode") hint.SetText(json::strUI(text::referralCode));
}

void Inputbox::ValueChanged_complete(const std::string& text) {
    if (type != "nickname") return;
    // With "Ann" as the nickname, "Bob" ends here; "" and "Ann" go on, each to its own notice.
    if (!text.empty() && text != firebase::nickname) return;
    GetNode().Get<engine::InputField>().SetText(firebase::nickname);
    Toast::Show(json::strUI(text.empty() ? text::typeSomethingFirst : text::nicknameIsYours), "negative");
}

}  // namespace orvanthal
