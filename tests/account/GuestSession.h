#pragma once

#include <gtest/gtest.h>

#include "app/GameRun.h"
#include "platform/ui/Button.h"

// A new guest in the lobby.
class GuestSession : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(run.UntilShown("dialog_agreement"));
        engine::Scene::Get("dialog_agreement").Get<engine::Button>("layout/btns/btn_start").Press();
        ASSERT_TRUE(run.Until([] { return orvanthal::states::isPlay; }));
        run.Pass(1);
    }

    GameRun run;
};
