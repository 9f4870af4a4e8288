#include "platform/loop/Loop.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <thread>

#include "platform/drawing/Display.h"
#include "platform/input/Input.h"
#include "platform/random/Random.h"
#include "platform/random/Whim.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/Task.h"
#include "platform/tasks/Waits.h"
#include "platform/time/Clock.h"

using namespace engine;

namespace {

// Reloads as towers do: what is left over of a step is lost.
class Gun final : public Component {
public:
    void update() override {
        realSeconds += Clock::RealDelta();
        backPresses += Input::IsBackPressed();
        for (const Input::Touch& touch : Input::Touches()) taps += touch.phase == Input::Phase::Down;
        timer += Clock::Delta();
        if (timer < 0.51f) return;
        timer = 0;
        ++shots;
    }

    float timer = 0, realSeconds = 0;
    int shots = 0, backPresses = 0, taps = 0;
};

}  // namespace

TEST(Loop, LetsNeitherSpeedNorFrameRateDecide) {
    for (const int speed : {1, 3}) {
        for (const int rate : {10, 30, 60, 120}) {
            const Gun& gun = Scene::Root().AddChild("gun").Add<Gun>();
            Clock::SetScale(static_cast<float>(speed));
            for (int frame = 0; frame < 60 * rate / speed; ++frame)
                Loop::Step(1.0f / static_cast<float>(rate));
            EXPECT_NEAR(gun.shots, 116, 1) << speed << "x at " << rate;
        }
    }
}

TEST(Loop, CountsRealTimeAndInputOnceInALongFrame) {
    const Gun& gun = Scene::Root().AddChild("gun").Add<Gun>();
    Clock::SetScale(3);
    Input::FeedBack();
    Input::FeedTouch(0, Input::Phase::Down, {5, 5});
    Loop::Step(0.1f);
    EXPECT_FLOAT_EQ(gun.realSeconds, 0.1f);
    EXPECT_NEAR(gun.timer, 0.3f, 0.0001f);
    EXPECT_EQ(gun.backPresses, 1);
    EXPECT_EQ(gun.taps, 1);
    EXPECT_EQ(Input::Touches().size(), 1u);
}

TEST(Loop, DecorationUsesUpNoDrawThatDecides) {
    Random::Seed(7);
    const float expected = Random::Share();
    Random::Seed(7);
    Whim::Whole(0, 6);
    EXPECT_EQ(Random::Share(), expected);
}

// The window is minimised for a moment: the game stands still, and its clocks catch up.
TEST(Loop, RestsWhileNobodySeesIt) {
    ::setenv("SDL_VIDEODRIVER", "dummy", 1);
    Display::Open({.title = "rest"});
    SDL_Window* window = SDL_GetWindowFromID(1);
    const Gun& gun = Scene::Root().AddChild("gun").Add<Gun>();
    std::thread player;
    const auto play = [&]() -> Task<> {
        co_await NextFrame();
        const float realBefore = gun.realSeconds;
        const float playedBefore = gun.timer;
        SDL_HideWindow(window);
        player = std::thread([=] {
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
            SDL_ShowWindow(window);
        });
        co_await NextFrame();
        EXPECT_GT(gun.realSeconds - realBefore, 0.29f);
        EXPECT_LT(gun.timer - playedBefore, 0.11f);
        Loop::Quit();
    };
    play().Detach();
    Loop::Run();
    player.join();
    Display::Close();
}
