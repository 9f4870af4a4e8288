#pragma once

#include <functional>
#include <vector>

#include "platform/drawing/Picture.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace engine {

// Something to press: its node's rectangle takes touches, also on its children that take none
// themselves. The node needs no picture. In templates:
// <Button pressed="kit/button_gold_pressed" off="kit/button_off" shrink="true"/>; with an Image on the same
// node the picture changes while it is held or can't be pressed, and the node shrinks a little.
class Button final : public Component {
public:
    Button() = default;
    Button(const Button& o);  // a copied button has no listeners yet

    // Adds a listener; they run in the order in which they were added.
    void OnPress(std::function<void()> listener);
    void RemoveListeners();

    // A button that can't be pressed looks pale and swallows touches.
    void SetInteractable(bool isInteractable);
    bool IsInteractable() const;

    // Runs the listeners as a press does. They may destroy the button and its window.
    void Press();

    // Whether a finger holds it down now.
    void SetHeld(bool isHeld);
    // Gives it its full size until the next frame: what it gives under a finger must not take its edge away
    // from that finger.
    void Unsqueeze();

    void onDisable() override;
    void Read(const Attributes& attributes) override;

private:
    void ShowState();
    void ShowPicture(const PictureRef& picture);
    Task<> Squeeze();
    void ShowSqueezed(float size);

    std::vector<std::function<void()>> listeners;
    PictureRef pressedPicture;
    PictureRef offPicture;
    bool shrinks = true;
    bool isInteractable = true;
    bool isHeld = false;
    bool isSqueezing = false;
    Vec2 usualScale;
    Vec2 squeezedScale;
    PictureRef usualPicture;  // while another one shows
    PictureRef shownPicture;
};

}  // namespace engine
