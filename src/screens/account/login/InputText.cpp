/*
 * Takes a nickname straight from a text field when the typing ends. The entry is checked on the
 * device, then Set_nickname asks whether it is free and Put_nickname stores it. The block is laid
 * over the field as soon as typing ends, is lifted when the name is refused, and stays after a
 * success.
 */
#include "account/login/InputText.h"

#include "account/login/Dialog_nickname.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "backend/documents/firebase_store_nickname.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/ui/InputField.h"

namespace orvanthal {

void InputText::start() {
    auto& input = GetNode().Get<engine::InputField>();
    input.SetLimit(12);
    input.onChanged = [this](const std::string& typed) { ValueChanged_ing(typed); };
    input.onEndEdit = [this](const std::string& typed) { ValueChanged_complete(typed); };
    GetNode().Get<engine::Text>("Placeholder").SetText(firebase::nickname);
    SetBlock(false);
}

void InputText::SetUI() {
    GetNode().Get<engine::InputField>().SetText(firebase::nickname);
    GetNode().Get<engine::Text>("Placeholder").SetText(firebase::nickname);
}

// The button lies over the field and takes its touches.
void InputText::SetBlock(bool isBlock) {
    // Needs both levels above the node, as neither parent is checked for null.
    engine::Node& form = *GetNode().Parent()->Parent();
    form.Get("btn_block").SetActive(isBlock);
    form.Get("desc/t_leftsec").SetActive(isBlock);
}

void InputText::ValueChanged_ing(const std::string& typed) {
    GetNode().Get<engine::Text>("Placeholder").SetText(typed);
}

void InputText::ValueChanged_complete(const std::string& typed) {
    // Blocks before the checks, so nothing can be typed while the server is asked. ResetNickName
    // lifts it again for each reason.
    SetBlock(true);
    if (typed.empty()) return ResetNickName("empty");
    if (typed == firebase::nickname) return ResetNickName("same");
    if (Dialog_nickname::isSpecialCharacters(typed)) return ResetNickName("blocked");
    Set_nickname(typed).Detach();
}

void InputText::ResetNickName(const std::string& reason) {
    SetBlock(false);
    // Puts the current name back in place of the refused entry.
    SetUI();
    if (reason == "empty") Toast::Show(json::strUI(text::typeSomethingFirst), "negative");
    if (reason == "same") Toast::Show(json::strUI(text::nicknameIsYours), "negative");
    if (reason == "blocked")
        Dialog_notice::Show_message(json::strUI(text::notice), json::strUI(text::nicknameRules));
}

engine::Task<> InputText::Set_nickname(std::string name) {
    // The component may be destroyed during the wait. This reference tells so afterwards, before a
    // member is touched.
    const engine::Ref<InputText> self = this;
    const auto taken = co_await firebase_store_nickname::CheckNicknameExists(name);
    if (!self) co_return;
    // Here only NoData means that the name is free; on any other answer the field is opened again.
    if (taken.result == ServerResult::NoData) {
        co_await Put_nickname(name);
        co_return;
    }
    if (taken.result == ServerResult::AlreadyExists)
        Toast::Show(json::strUI(text::nicknameTaken), "negative");
    SetBlock(false);
}

engine::Task<> InputText::Put_nickname(std::string name) {
    if (name == firebase::nickname) co_return;
    const engine::Ref<InputText> self = this;
    const ServerResult result = co_await firebase_store_nickname::Set(name);
    if (!self) co_return;
    // A stored name keeps the field blocked, which makes this a single choice; after a failure the
    // player can try again.
    SetBlock(result == ServerResult::Success);
    SetUI();
}

}  // namespace orvanthal
