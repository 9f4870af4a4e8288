/*
 * Rounds scales up to numbered steps, each finer than the one before by the square root of two.
 */
#include "platform/drawing/Resolution.h"

#include <algorithm>
#include <cmath>

#include "platform/drawing/TexturePages.h"

namespace engine {
namespace {

constexpr float tolerance = 1.15f;  // enlarged so little, nobody sees it

float mainResolution = 1;

}  // namespace

void Resolution::SetMain(float pixelsPerUnit) {
    if (mainResolution == pixelsPerUnit) return;
    mainResolution = pixelsPerUnit;
    // Steps count from the main resolution, so the same number now means other pixels.
    TexturePages::Clear();
}

int Resolution::Step(float pixelsPerUnit) {
    const float wanted = std::max(pixelsPerUnit / mainResolution / tolerance, 1e-3f);
    // With a main resolution of 1, 3 pixels give 2 * log2(3 / 1.15) = 2.77, so step 3: 2.83
    // pixels, fine enough up to 3.25.
    return static_cast<int>(std::ceil(2 * std::log2(wanted)));
}

float Resolution::PixelsPerUnit(int step) {
    return mainResolution * std::exp2(static_cast<float>(step) * 0.5f);
}

float Resolution::Finest(int step) { return PixelsPerUnit(step) * tolerance; }

}  // namespace engine
