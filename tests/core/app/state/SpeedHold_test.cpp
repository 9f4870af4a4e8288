#include "app/state/SpeedHold.h"

#include <gtest/gtest.h>

#include "app/state/Timespeed.h"
#include "app/state/states.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "platform/time/Clock.h"

namespace orvanthal {
namespace {

class SpeedHolds : public testing::Test {
protected:
    static float Speed() {
        for (int i = 0; i < 30; ++i) engine::Loop::Step(1.0f / 60);
        return engine::Clock::Scale();
    }

    Timespeed& speed = engine::Scene::Root().AddChild("_system").Add<Timespeed>();
};

TEST_F(SpeedHolds, TheStrongestCountsAndTheLastGivesTheChosenSpeedBack) {
    SpeedHold window, notice;
    const struct {
        std::function<void()> deed;
        float speed;
    } steps[] = {
        {[&] { speed.Set_speed("speed3x"); }, 3},
        {[&] { window.Slow(); }, 0.1f},
        {[&] { notice.Stop(); }, 0},
        {[&] { speed.Set_speed("speed2x"); }, 0},
        {[&] { window.End(); }, 0},
        {[&] { window.Slow(); }, 0},
        {[&] { notice.Slow(); }, 0.1f},
        {[&] { window.End(); }, 0.1f},
        {[&] { window.End(); }, 0.1f},
        {[&] { notice.End(); }, 2},
        {[] { SpeedHold().Stop(); }, 2},
    };
    EXPECT_EQ(Speed(), 1);
    for (const auto& step : steps) {
        step.deed();
        EXPECT_FLOAT_EQ(Speed(), step.speed) << "step " << &step - steps;
    }
}

TEST_F(SpeedHolds, WhatABattleLeavesOpenDoesNotHoldTheLobby) {
    SpeedHold notice, advert;
    states::isIngamePlay = true;
    notice.Stop();
    EXPECT_EQ(Speed(), 0);
    states::isIngamePlay = false;
    speed.Set_speed("speed1x");
    EXPECT_EQ(Speed(), 1);
    advert.Stop();
    EXPECT_EQ(Speed(), 0);
    advert.End();
    EXPECT_EQ(Speed(), 1);
}

}  // namespace
}  // namespace orvanthal
