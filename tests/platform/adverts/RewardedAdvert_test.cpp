#include "platform/adverts/RewardedAdvert.h"

#include <gtest/gtest.h>

#include "RunTask.h"
#include "platform/adverts/AdvertServer.h"
#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Button.h"

using namespace engine;

namespace {

// Watches an advert for so long, closes it and tells what was heard of it.
std::string watch(float seconds) {
    std::string heard;
    const auto steps = [&]() -> Task<> {
        const auto advert = co_await RewardedAdvert::Load("orvanthal-rewarded");
        advert->onOpened = [&] { heard += "opened "; };
        advert->onClosed = [&] { heard += "closed "; };
        advert->Show([&](double, const std::string& kind) { heard += kind + " "; });
        EXPECT_FALSE(advert->CanShow());
        co_await WaitRealSeconds(seconds);
        Scene::Get("service_pages/advert/top/btn_close").Get<Button>().Press();
        co_await NextFrame();
        co_await NextFrame();
    };
    RunTask(steps);
    return heard;
}

}  // namespace

TEST(RewardedAdvert, OnlyThePatientEarnTheReward) {
    EngineComponents::Register();
    EXPECT_EQ(watch(30), "opened reward closed ");
    EXPECT_EQ(watch(2), "opened closed ");
}

TEST(RewardedAdvert, NoFillIsAnError) {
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
