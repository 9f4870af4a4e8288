#include "platform/ui/InputField.h"

#include <cmath>

#include "platform/base/Errors.h"
#include "platform/input/DeviceInput.h"
#include "platform/input/Input.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "platform/ui/Text.h"

namespace engine {
namespace {

Ref<InputField> focused;

bool isFollowing(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

// In letters, not bytes: 가 counts once.
int lengthOf(const std::string& text) {
    int letters = 0;
    for (const char byte : text) letters += !isFollowing(byte);
    return letters;
}

void eraseLast(std::string& text) {
    while (!text.empty() && isFollowing(text.back())) text.pop_back();
    if (!text.empty()) text.pop_back();
}

}  // namespace

InputField::InputField(const InputField& o)
    : Component(o),
      text(o.text),
      label(o.label),
      limit(o.limit),
      isPassword(o.isPassword),
      isInteractable(o.isInteractable) {}

const std::string& InputField::GetText() const { return text; }
void InputField::SetInteractable(bool newIsInteractable) {
    isInteractable = newIsInteractable;
    if (!isInteractable && IsFocused()) Unfocus();
}
bool InputField::IsInteractable() const { return isInteractable; }
bool InputField::IsFocused() const { return focused == this; }
InputField* InputField::Focused() { return focused.Get(); }

void InputField::SetText(std::string newText) {
    text = std::move(newText);
    SetLimit(limit);
}

void InputField::SetLimit(int letters) {
    limit = letters;
    while (limit > 0 && lengthOf(text) > limit) eraseLast(text);
    ShowText();
}

void InputField::SetPassword(bool isHidden) {
    isPassword = isHidden;
    ShowText();
}

void InputField::Focus() {
    if (!isInteractable || IsFocused()) return;
    if (focused) focused->Unfocus();
    focused = *this;
    DeviceInput::SetTyping(true);
    ShowCursor();
}

void InputField::Unfocus() {
    if (!IsFocused()) return;
    focused = nullptr;
    DeviceInput::SetTyping(false);
    Type(Input::TakeComposed());
    ShowCursor();
    if (onEndEdit) Errors::Guard([this] { return Path(); }, [this] { onEndEdit(text); });
}

// A window that closes takes its field with it: nobody ended the edit.
void InputField::onDisable() {
    if (!IsFocused()) return;
    focused = nullptr;
    DeviceInput::SetTyping(false);
    Input::TakeComposed();
    if (!composed.empty()) ShowText();
}

void InputField::start() { ShowText(); }

void InputField::update() {
    if (!IsFocused()) return;
    if (!Input::Typed().empty()) Type(Input::Typed());
    if (Input::Composed() != composed) ShowText();
    if (Input::IsErasePressed() && !text.empty()) Erase();
    if (Input::IsReturnPressed()) {
        Unfocus();
        if (onReturn) onReturn();
    }
    ShowCursor();
}

// The text with whole letters up to the limit; line breaks and other control characters of a pasted text are
// left out.
std::string InputField::With(const std::string& letters) const {
    std::string longer = text;
    int count = lengthOf(text);
    for (const char byte : letters) {
        if (!isFollowing(byte)) {
            if (static_cast<unsigned char>(byte) < ' ' || byte == 0x7F) continue;
            if (limit > 0 && count == limit) break;
            ++count;
        }
        longer += byte;
    }
    return longer;
}

void InputField::Type(const std::string& letters) {
    std::string longer = With(letters);
    if (longer == text) return;
    text = std::move(longer);
    TellChange();
}

void InputField::Erase() {
    eraseLast(text);
    TellChange();
}

void InputField::TellChange() {
    ShowText();
    if (onChanged) Errors::Guard([this] { return Path(); }, [this] { onChanged(text); });
}

void InputField::ShowText() {
    composed = IsFocused() ? Input::Composed() : "";
    std::string letters = With(composed);
    const Node& node = GetNode();
    if (Node* placeholder = node.Find("Placeholder")) placeholder->SetActive(letters.empty());
    Node* shown = node.Find(label);
    if (!shown) return;
    if (isPassword) {
        const int count = lengthOf(letters);
        letters.clear();
        for (int i = 0; i < count; ++i) letters += "•";
    }
    auto& line = shown->Get<Text>();
    line.SetHasMarks(false);
    line.SetText(std::move(letters));
}

void InputField::ShowCursor() {
    Node* cursor = GetNode().Find("cursor");
    const Node* shown = GetNode().Find(label);
    if (!cursor || !shown) return;
    cursor->SetActive(IsFocused() && std::fmod(Clock::RealNow(), 1.0) < 0.6);
    const auto* line = shown->Find<Text>();
    const float width = line ? std::min(line->SizeFor(0).x, shown->Size().x) : 0;
    cursor->SetPosition({shown->Position().x + shown->LocalRect().min.x + width + 4, cursor->Position().y});
}

void InputField::Read(const Attributes& attributes) {
    limit = attributes.Whole("limit", limit);
    isPassword = attributes.Flag("password", isPassword);
    label = attributes.Text("label", label);
}

}  // namespace engine
