/*
 * Plays rewarded adverts through in coroutines and checks what the game hears of them: the reward
 * goes to those who watch long enough, a lack of adverts is thrown by Load, and a failure to open
 * is reported without a reward.
 */
#include "platform/adverts/RewardedAdvert.h"

#include <gtest/gtest.h>

#include "RunTask.h"
#include "platform/adverts/AdvertServer.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Button.h"

using namespace engine;

namespace {

// Watches an advert for so long, closes it and tells what was heard of it.
std::string watch(float seconds) {
    std::string heard;
    // Kept in a variable because a coroutine lambda reads its captures from the lambda itself,
    // which has to outlive the task.
    const auto steps = [&]() -> Task<> {
        const auto advert = co_await RewardedAdvert::Load("orvanthal-rewarded");
        advert->onOpened = [&] { heard += "opened "; };
        advert->onClosed = [&] { heard += "closed "; };
        advert->Show([&](double, const std::string& kind) { heard += kind + " "; });
        EXPECT_FALSE(advert->CanShow());
        co_await WaitRealSeconds(seconds);
        Scene::Get("service_pages/advert/top/btn_close").Get<Button>().Press();
        // Leaves two frames for the closing to be heard before the advert is let go.
        co_await NextFrame();
        co_await NextFrame();
    };
    RunTask(steps);
    return heard;
}

}  // namespace

TEST(RewardedAdvert, OnlyThePatientEarnTheReward) {
    EngineComponents::Register();
    RewardedAdvert::Begin("orvanthal-game");
    EXPECT_EQ(watch(30), "opened reward closed ");
    EXPECT_EQ(watch(2), "opened closed ");
}

TEST(RewardedAdvert, NoFillIsAnError) {
    RewardedAdvert::Begin("orvanthal-game");
    AdvertServer::SetHasAdverts(false);
    const auto steps = []() -> Task<> {
        try {
            co_await RewardedAdvert::Load("orvanthal-rewarded");
            ADD_FAILURE() << "there was an advert";
        } catch (const AdvertError&) {
        }
    };
    RunTask(steps);
}

TEST(RewardedAdvert, OneThatFailsToOpenGivesNothing) {
    RewardedAdvert::Begin("orvanthal-game");
    const auto steps = []() -> Task<> {
        const auto advert = co_await RewardedAdvert::Load("orvanthal-rewarded");
        int failures = 0;
        advert->onFailedToOpen = [&](const std::string&) { ++failures; };
        // Set after loading, so that it is the showing that fails.
        ServiceLine::FailNext("adverts", 1);
        advert->Show([](double, const std::string&) { ADD_FAILURE() << "there was a reward"; });
        // As long as the watch that earns a reward above, so one given by mistake would be heard.
        co_await WaitRealSeconds(30);
        EXPECT_EQ(failures, 1);
        EXPECT_FALSE(advert->CanShow());
    };
    RunTask(steps);
}
