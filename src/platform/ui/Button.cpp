#include "platform/ui/Button.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/base/Errors.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "platform/ui/Fade.h"
#include "platform/ui/Image.h"

namespace engine {
namespace {

// An empty name takes away the picture that a piece of the kit brought along.
PictureRef readPicture(const Attributes& attributes, std::string_view state, const PictureRef& known) {
    if (!attributes.Has(state)) return known;
    const std::string name = attributes.Text(state);
    return name.empty() ? nullptr : Pictures::Get(name, attributes);
}

}  // namespace

Button::Button(const Button& o)
    : Component(o),
      pressedPicture(o.pressedPicture),
      offPicture(o.offPicture),
      shrinks(o.shrinks),
      isInteractable(o.isInteractable) {}

void Button::OnPress(std::function<void()> listener) { listeners.push_back(std::move(listener)); }
void Button::RemoveListeners() { listeners.clear(); }
bool Button::IsInteractable() const { return isInteractable; }

void Button::SetInteractable(bool newIsInteractable) {
    if (isInteractable == newIsInteractable) return;
    isInteractable = newIsInteractable;
    ShowState();
    if (!offPicture) GetNode().GetOrAdd<Fade>().SetAlpha(isInteractable ? 1 : 0.5f);
}

void Button::Press() {
    if (!isInteractable) return;
    // A listener may add or remove others, or destroy this button: the ones of this press all run.
    const auto running = listeners;
    for (const auto& listener : running) Errors::Guard([this] { return Path(); }, listener);
}

void Button::SetHeld(bool newIsHeld) {
    newIsHeld = newIsHeld && isInteractable;
    if (isHeld == newIsHeld) return;
    isHeld = newIsHeld;
    ShowState();
    if (isHeld && shrinks && !isSqueezing) Squeeze().Detach();
}

void Button::onDisable() {
    SetHeld(false);
    Unsqueeze();
    isSqueezing = false;
}

void Button::Unsqueeze() {
    if (isSqueezing) ShowSqueezed(1);
}

void Button::ShowState() { ShowPicture(!isInteractable ? offPicture : isHeld ? pressedPicture : nullptr); }

// Whoever gives the image another picture meanwhile has the last word.
void Button::ShowPicture(const PictureRef& picture) {
    auto* image = GetNode().Find<Image>();
    if (!image) return;
    if (shownPicture && image->GetPicture() == shownPicture) image->SetPicture(usualPicture);
    shownPicture = nullptr;
    if (!picture) return;
    usualPicture = image->GetPicture();
    shownPicture = picture;
    image->SetPicture(shownPicture);
}

// Gives under the finger and springs back.
Task<> Button::Squeeze() {
    constexpr float heldSize = 0.93f;
    constexpr float stiffness = 900;
    constexpr float damping = 32;
    float size = 1;
    float speed = 0;
    isSqueezing = true;
    usualScale = squeezedScale = GetNode().Scale();
    while (isHeld || std::abs(size - 1) > 0.002f || std::abs(speed) > 0.02f) {
        const float seconds = std::min(Clock::RealDelta(), 1 / 40.0f);
        speed += (((isHeld ? heldSize : 1) - size) * stiffness - speed * damping) * seconds;
        size += speed * seconds;
        ShowSqueezed(size);
        co_await NextFrame();
    }
    ShowSqueezed(1);
    isSqueezing = false;
}

// A listener may have given the node another scale meanwhile ("chosen"): that is the one to return to.
void Button::ShowSqueezed(float size) {
    if (GetNode().Scale() != squeezedScale) usualScale = GetNode().Scale();
    squeezedScale = usualScale * size;
    GetNode().SetScale(squeezedScale);
}

void Button::Read(const Attributes& attributes) {
    pressedPicture = readPicture(attributes, "pressed", pressedPicture);
    offPicture = readPicture(attributes, "off", offPicture);
    shrinks = attributes.Flag("shrink", shrinks);
}

}  // namespace engine
