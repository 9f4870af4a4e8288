#pragma once

#include <functional>
#include <string>

#include "platform/scene/Component.h"

namespace engine {

// Something to press: its node's rectangle takes touches, also on its children that take none
// themselves. The node needs no picture. In templates: <Button pressed="kit/button_gold_pressed"/>;
// with an Image on the same node the picture changes while it is held, and the node shrinks a little.
class Button final : public Component {
public:
    // Adds a listener; they run in the order in which they were added.
    void OnPress(std::function<void()> listener);
    void RemoveListeners();
    bool HasListeners() const;

    // A button that can't be pressed looks pale and swallows touches.
    void SetInteractable(bool isInteractable);
    bool IsInteractable() const;

    // Runs the listeners as a press does. They may destroy the button and its window.
    void Press();

    void Read(const Attributes& attributes) override;
};

}  // namespace engine
