#pragma once

#include <gtest/gtest.h>

#include <string>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "app/state/states.h"
#include "data/battle/json_unit.h"
#include "platform/auth/Auth.h"
#include "platform/files/Files.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"

namespace orvanthal {

// A game that has just been started on a device of its own, with an empty service behind it.
class PlayerTest : public testing::Test {
protected:
    PlayerTest() { Boot(folder.path / "data"); }

    static void Boot(const std::filesystem::path& data) {
        engine::Files::SetDataFolder(data);
        for (const int towerId : {0, 2, 3, 6, 7, 8, 10, 33}) AddTower(towerId, "unit");
        AddTower(100, "lifetower");
        states::time = engine::Scene::Root().AddChild("_system").Add<time>();
        Frames(1);
    }

    static void AddTower(int towerId, const char* type) {
        UnitRow row{};
        row.hp = 10.0f + static_cast<float>(towerId);
        row.atk = 2.5f;
        row.enemy_count = 4;
        row.cool_produce = 1.5f;
        row.type = type;
        row.tower_key = "tower" + std::to_string(towerId);
        json_unit::data.Add(towerId, row);
        (row.type == "unit" ? json_unit::ids_unit : json_unit::ids_lifetower).push_back(towerId);
    }

    // The player signs in (the first time as a new guest), everything is loaded, and the lobby begins.
    static void Play() {
        const auto signIn = []() -> engine::Task<> {
            co_await engine::Auth::Begin();
            if (!engine::Auth::CurrentUser()) co_await engine::Auth::SignInAnonymously();
            co_await userData::Load_gameDataAll();
        };
        Finish(signIn);
        states::isPlay = true;
    }

    static void Frames(int count) {
        for (int i = 0; i < count; ++i) engine::Loop::Step(0.02f);
    }
    static void Seconds(float seconds) { Frames(static_cast<int>(seconds / 0.02f) + 1); }

    template <class Steps>
    static void Finish(Steps steps) {
        RunTask(steps);
    }

    TemporaryFolder folder;
};

}  // namespace orvanthal
