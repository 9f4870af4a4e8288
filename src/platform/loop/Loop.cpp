#include "platform/loop/Loop.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

#include "platform/audio/Audio.h"
#include "platform/drawing/Display.h"
#include "platform/input/DeviceInput.h"
#include "platform/input/Input.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/MainThread.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/Clock.h"
#include "platform/ui/LayoutPass.h"
#include "platform/ui/TouchRouter.h"

namespace engine {
namespace {

// A frame that took longer (a stalled device, a debugger) must not hurl the game forward. Real time loses
// nothing: the date, countdowns and cool-downs go by it.
constexpr float longestFrame = 0.1f;

bool isQuitting = false;
float unsimulated = 0;  // game time that the physics has not caught up with

// Outside work happens in real time. When frames are driven faster than that, they wait for its answers,
// up to their own length: no more game time passes than real time would have. What is worked at once has its
// answer already, and all that follows from it belongs to this frame, however long a busy machine takes.
void waitForWorkers(float seconds) {
    using Time = std::chrono::steady_clock;
    const auto end = Time::now() + std::chrono::duration<float>(seconds);
    while (WorkQueue::InFlight() > 0 && (WorkQueue::IsAtOnce() || Time::now() < end)) {
        MainThread::WaitForPost(std::chrono::duration<float>(end - Time::now()).count());
        MainThread::RunPosted();
    }
}

void playStep() {
    for (unsimulated += Clock::Delta(); unsimulated >= Clock::fixedStep; unsimulated -= Clock::fixedStep) {
        Scene::RunFixedUpdates();
        Scene::RunStarts();
        Physics::Step();
    }
    Scene::RunStarts();
    Scene::RunUpdates();
    Wait::ResumeDue();
}

// Timers and shots act once a step, so long steps would make towers slower and let shots jump over enemies.
int stepsFor(float gameSeconds) {
    constexpr float rounding = 0.001f;
    return std::max(1, static_cast<int>(std::ceil(gameSeconds / Clock::fixedStep - rounding)));
}

// One frame, which waits at most so long for outside work. Real time and the player's deeds belong to its
// first step.
void runFrame(float realSeconds, float playedSeconds, float patience) {
    const int steps = stepsFor(playedSeconds * Clock::Scale());
    const float stepSeconds = playedSeconds / static_cast<float>(steps);
    Clock::Advance(realSeconds, stepSeconds, steps == 1);
    MainThread::RunPosted();
    waitForWorkers(patience);
    Scene::RunStarts();
    Input::BeginFrame();
    TouchRouter::Run();
    playStep();
    for (int step = 1; step < steps; ++step) {
        Clock::Advance(0, stepSeconds, step == steps - 1);
        Input::Settle();
        Scene::RunStarts();
        playStep();
    }
    Scene::FreeDestroyed();
    LayoutPass::Run();
}

// Also counts while the device sleeps.
double secondsSinceBoot() {
    timespec now{};
    ::clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

void restUntilSeen() {
    constexpr float longestSleep = 0.25f;  // a signal that ends the game wakes nobody
    Audio::SetResting(true);
    while (!isQuitting && !Display::IsVisible()) {
        DeviceInput::Wait(longestSleep);
        DeviceInput::Pump();
    }
    Audio::SetResting(false);
}

}  // namespace

std::function<void(bool)> Loop::onPaused;
std::function<void(bool)> Loop::onFocus;

void Loop::Step(float realSeconds) { runFrame(realSeconds, realSeconds, realSeconds); }

void Loop::Run() {
    double last = secondsSinceBoot();
    while (!isQuitting) {
        DeviceInput::Pump();
        if (!Display::IsVisible()) restUntilSeen();
        const double now = secondsSinceBoot();
        const auto passed = static_cast<float>(now - last);
        last = now;
        runFrame(passed, std::min(passed, longestFrame), 0);
        Display::Draw();
    }
}

float Loop::FixedStepShare() { return unsimulated / Clock::fixedStep; }

void Loop::Quit() { isQuitting = true; }
bool Loop::IsQuitting() { return isQuitting; }

}  // namespace engine
