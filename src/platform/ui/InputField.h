#pragma once

#include <functional>
#include <string>

#include "platform/scene/Component.h"

namespace engine {

// A line that the player types into. The typed text shows in the Text of the child named by `label`
// ("t"); the child "Placeholder" shows while it is empty, the child "cursor" (if there is one) stands
// behind the last letter. In templates: <InputField limit="15" password="false" label="t"/>
class InputField final : public Component {
public:
    InputField() = default;
    InputField(const InputField& o);  // a copy tells nobody yet

    void SetText(std::string text);
    const std::string& GetText() const;
    void SetLimit(int letters);  // 0: none
    void SetPassword(bool isHidden);
    void SetInteractable(bool isInteractable);
    bool IsInteractable() const;
    void Focus();
    void Unfocus();
    bool IsFocused() const;
    // The field that takes what is typed now; nullptr when there is none.
    static InputField* Focused();

    // They speak of what the player does, not of SetText.
    std::function<void(const std::string&)> onChanged;
    std::function<void(const std::string&)> onEndEdit;  // return key, or a touch elsewhere
    std::function<void()> onReturn;                     // the return key only, after onEndEdit

    void start() override;
    void update() override;
    void onDisable() override;
    void Read(const Attributes& attributes) override;

private:
    std::string With(const std::string& letters) const;
    void Type(const std::string& letters);
    void Erase();
    void TellChange();
    void ShowText();
    void ShowCursor();

    std::string text;
    std::string composed;  // shows behind the text, but isn't typed yet
    std::string label = "t";
    int limit = 0;
    bool isPassword = false;
    bool isInteractable = true;
};

}  // namespace engine
