/*
 * Keeps real and played time in one state shared by the whole program, moved on by Advance alone.
 */
#include "platform/time/Clock.h"

namespace engine {
namespace {

float delta = 0;
float realDelta = 0;
double now = 0;
double realNow = 0;
float scale = 1;

}  // namespace

float Clock::Delta() { return delta; }
float Clock::RealDelta() { return realDelta; }
double Clock::Now() { return now; }
double Clock::RealNow() { return realNow; }
float Clock::Scale() { return scale; }
void Clock::SetScale(float newScale) { scale = newScale; }

void Clock::Advance(float realSeconds, float playedSeconds, bool isLastStep) {
    isSeen = isLastStep;
    realDelta = realSeconds;
    // At a scale of 0.5, 0.02 played seconds count as 0.01; real time ignores the scale.
    delta = playedSeconds * scale;
    realNow += realDelta;
    now += delta;
}

}  // namespace engine
