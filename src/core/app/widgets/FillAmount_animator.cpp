/*
 * Init puts the image at its start value, and update leads it to the end value in 1.5 seconds. The
 * frame after that sets the exact end and removes the component.
 */
#include "app/widgets/FillAmount_animator.h"

#include <algorithm>
#include <cmath>

#include "platform/time/Clock.h"
#include "platform/ui/Image.h"

namespace orvanthal {
namespace {

constexpr float duration = 1.5f;

}  // namespace

void FillAmount_animator::Init(engine::Image& img, float start, float end) {
    image = img;
    from = start;
    to = end;
    elapsed = 0;
    image->SetFill(start);
}

void FillAmount_animator::Stop() { Destroy(); }

void FillAmount_animator::update() {
    if (!image || elapsed >= duration) {
        if (image) image->SetFill(to);
        Destroy();
        return;
    }
    elapsed += engine::Clock::Delta();
    const float left = std::max(0.0f, 1 - elapsed / duration);
    // At half time left is 0.5, its fourth power 0.0625, so 0.9375 of the way is done.
    image->SetFill(from + (to - from) * (1 - std::pow(left, 4.0f)));
}

}  // namespace orvanthal
