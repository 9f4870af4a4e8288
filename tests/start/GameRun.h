#pragma once

#include <cstdlib>
#include <functional>
#include <string>

#include "TemporaryFolder.h"
#include "app/state/states.h"
#include "app/windows/Toast.h"
#include "data/texts/json_notice.h"
#include "platform/base/Log.h"
#include "platform/drawing/Display.h"
#include "platform/files/Files.h"
#include "platform/input/Input.h"
#include "platform/loop/Loop.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/Clock.h"
#include "platform/time/WorldTime.h"
#include "platform/ui/Button.h"
#include "player/persistence/prefs.h"
#include "player/store/userData.h"
#include "start/Game.h"

// The whole game without a window, on a device of its own, driven by hand.
class GameRun {
public:
    explicit GameRun(int width = 1080, int height = 1920) { Start(device.path, width, height); }
    // On a device that may have been played on before.
    explicit GameRun(const std::filesystem::path& data) { Start(data, 1080, 1920); }

    static void Pass(float seconds) {
        for (float left = seconds; left > 0; left -= frame) engine::Loop::Step(frame);
    }
    // The physics run behind the frames by a part of a step. With the same part at its beginning, a seeded
    // battle always goes the same, whatever was played before it.
    static void AlignPhysics() {
        const float toHalfAStep = (1.5f - engine::Loop::FixedStepShare()) * engine::Clock::fixedStep;
        engine::Loop::Step(toHalfAStep / engine::Clock::Scale());
    }
    // False when it didn't come true in twenty seconds.
    static bool Until(const std::function<bool()>& isSo) {
        for (float left = 20; left > 0 && !isSo(); left -= frame) engine::Loop::Step(frame);
        return isSo();
    }
    static bool Shows(const std::string& path) {
        const engine::Node* node = engine::Scene::Find(path);
        return node && node->IsActiveInScene();
    }
    static bool UntilShown(const std::string& path) {
        return Until([&] { return Shows(path); });
    }
    // As a new guest who is spared the prologue, and the news.
    static bool Consent() {
        if (!UntilShown("dialog_agreement")) return false;
        engine::Scene::Get("dialog_agreement").Get<engine::Button>("layout/btns/btn_start").Press();
        if (!Until([] { return orvanthal::states::gameDataStatus() == orvanthal::GameDataStatus::Loaded; }))
            return false;
        orvanthal::userData::Set_isWatchedProlog();
        orvanthal::prefs::Set_data("checked_notice_id", "list_int", orvanthal::json_notice::ids);
        return true;
    }
    // The same, and on until the title has gone by itself.
    static bool EnterLobby() {
        return Consent() && Until([] { return orvanthal::states::isPlay && !Shows("window/title"); }) &&
               BeginDay();
    }
    // Waits for the daily reset, which fills the wallet and finishes a quest, and clears its toast away.
    static bool BeginDay() {
        const bool isBegun = Until([] { return orvanthal::userData::GetQuest_state_dailyMission() > 0; });
        orvanthal::Toast::Hide();
        return isBegun;
    }
    // Draws the screen. With PICTURES=1 it is kept in the build folder's "pictures", which takes far longer.
    static void TakePicture(const std::string& name) {
        if (!std::getenv("PICTURES")) return engine::Display::DrawUnseen();
        engine::Display::SavePicture(engine::Resources::Folder().parent_path() / "pictures" /
                                     (name + ".png"));
    }
    static void Back() {
        engine::Input::FeedBack();
        Pass(2 * frame);
    }

    static constexpr float frame = 1.0f / 60;

private:
    static void Start(const std::filesystem::path& data, int width, int height) {
        engine::Log::SetQuiet(true);
        engine::WorkQueue::WorkAtOnce();  // the same game every time, however busy this machine
        engine::Files::SetDataFolder(data);
        engine::WorldTime::FollowFrames();
        engine::Display::Options display;
        display.hasWindow = false;
        display.width = width;
        display.height = height;
        orvanthal::Game::Start(display);
    }

    TemporaryFolder device;
};
