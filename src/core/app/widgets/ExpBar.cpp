/*
 * Moves the fill of the node's image by a share of the way that is left in each frame. SetToZero
 * and SetToValue fetch the image and choose the direction, and update does the moving.
 */
#include "app/widgets/ExpBar.h"

#include <algorithm>

#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "platform/ui/Image.h"

namespace orvanthal {
namespace {

constexpr float nearEnough = 0.001f;

}  // namespace

void ExpBar::SetToZero() {
    bar = GetNode().Get<engine::Image>();
    isDecrease = true;
    isIncrease = false;
}

void ExpBar::SetToValue(float value) {
    bar = GetNode().Get<engine::Image>();
    // When rising, update takes a fill above the target as arrived, so the bar has to start below
    // it.
    if (value < bar->Fill()) bar->SetFill(0);
    targetValue = value;
    isIncrease = true;
    isDecrease = false;
}

void ExpBar::update() {
    if (!isDecrease && !isIncrease) return;
    const float target = isIncrease ? targetValue : 0;
    // Without the upper limit a long frame would overshoot: 0.6 seconds at speed 2 gives 1.2.
    const float share = std::clamp(engine::Clock::Delta() * speed, 0.0f, 1.0f);
    const float fill = bar->Fill() + (target - bar->Fill()) * share;
    // The bar only comes closer and closer: near enough is there.
    const bool isThere = isIncrease ? fill >= target - nearEnough : fill <= 0.05f;
    bar->SetFill(isThere ? target : fill);
    if (isThere) Destroy();
}

}  // namespace orvanthal
