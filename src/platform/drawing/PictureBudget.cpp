/*
 * Keeps one allowance of pixels, which Begin fills and Take uses up; a patient frame has no limit.
 */
#include "platform/drawing/PictureBudget.h"

namespace engine {
namespace {

// About ten milliseconds on a phone.
constexpr float pixelsOfFrame = 300'000;

bool isPatient = true;
float left = 0;

}  // namespace

void PictureBudget::Begin(bool patient) {
    isPatient = patient;
    left = pixelsOfFrame;
}

bool PictureBudget::Take(float pixels) {
    if (isPatient) return true;
    if (left <= 0 || IsTooLarge(pixels)) return false;
    // May go below zero: with 1 pixel left, a picture of 300,000 still passes.
    left -= pixels;
    return true;
}

bool PictureBudget::IsTooLarge(float pixels) { return !isPatient && pixels > pixelsOfFrame; }

}  // namespace engine
