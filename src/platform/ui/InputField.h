#pragma once

#include <functional>
#include <string>

#include "platform/scene/Component.h"

namespace engine {

// A line that the player types into. The typed text shows in the Text of the child named by `label`
// ("t"); the child "Placeholder" shows while it is empty. In templates:
// <InputField limit="15" password="false" label="t"/>
class InputField final : public Component {
public:
    void SetText(std::string text);
    const std::string& GetText() const;
    void SetLimit(int letters);  // 0: none
    void SetPassword(bool isHidden);
    void SetInteractable(bool isInteractable);
    bool IsInteractable() const;
    void Focus();
    void Unfocus();
    bool IsFocused() const;

    std::function<void(const std::string&)> onChanged;
    std::function<void(const std::string&)> onEndEdit;  // return key, or a touch elsewhere

    void Read(const Attributes& attributes) override;
};

}  // namespace engine
