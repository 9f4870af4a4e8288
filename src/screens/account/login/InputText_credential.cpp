/*
 * Sets up a credential field and empties it; what is typed goes to the two handlers of the derived
 * class. Pre connects them and ends with Init, so a field starts out empty.
 */
#include "account/login/InputText_credential.h"

#include "data/json.h"
#include "platform/scene/Node.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"

namespace orvanthal {

void InputText_credential::Pre() {
    auto& input = GetNode().Get<engine::InputField>();
    input.SetLimit(30);
    input.SetPassword(isSecret);
    input.onChanged = [this](const std::string& typed) { ValueChanged_ing(typed); };
    input.onEndEdit = [this](const std::string& typed) { ValueChanged_complete(typed); };
    Init();
}

void InputText_credential::Init() {
    // The accepted entry goes together with the visible text, so an old one can't outlast it.
    strInput.clear();
    GetNode().Get<engine::InputField>().SetText("");
    GetNode().Get<engine::Text>("Placeholder").SetText(json::strUI(hint));
}

void InputText_credential::SetBlock(bool isBlock) {
    GetNode().Get<engine::InputField>().SetInteractable(!isBlock);
}

}  // namespace orvanthal
