#include "progress/tutorial/Prolog.h"

#include <string>

#include "app/sound/Sound.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Waiting.h"
#include "data/json.h"
#include "lobby/Lobby.h"
#include "lobby/map/Lobby_map.h"
#include "platform/animation/Animator.h"
#include "platform/tasks/Waits.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

constexpr int sceneOfWordsOnly = 4;  // the picture before it stays
constexpr int lastScene = 5;

std::string storyOf(int scene) {
    switch (scene) {
        case 0:
            return json::strUI(text::prologue1);
        case 1:
            return json::strUI(text::prologue2);
        case 2:
            return json::strUI(text::prologue3);
        case 3:
            return json::strUI(text::prologue4) + "\n" + json::strUI(text::prologue5);
        case 4:
            return json::strUI(text::prologue6);
        default:
            return json::strUI(text::prologue7);
    }
}

}  // namespace

void Prolog::Show() {
    if (userData::Get_isWatchedProlog() || !window.Open()) return;
    window.Root().SetAsFirst();  // a message, such as that of a lost connection, must be seen
    window.Button("layout/btn_next").OnPress(Press_next);
    scene_id = 0;
    SetUI();
    Sound::PlayBgm("prolog");
    Waiting::Hide();
}

bool Prolog::isEnding() { return isShow() && scene_id >= lastScene; }

void Prolog::Press_next() {
    if (++scene_id > lastScene) return;
    SetUI();
    if (scene_id < lastScene) return;
    Begin_battle();
    Hide().Detach();
}

void Prolog::SetUI() {
    if (scene_id != sceneOfWordsOnly)
        window.Root().Get<engine::Animator>().Play("scene_" + std::to_string(scene_id));
    tool::SetLabel(window.Text("layout/t"), storyOf(scene_id));
}

void Prolog::Begin_battle() {
    window.Root().SetParentKeepLocal(v::trUI());  // over the draft and its hint
    // In this order: the map's own hint waits for the welcome, and would else stand over the battle.
    Lobby::Press_menu("map");
    userData::Set_complete_tutorial(topic::welcome);
    Lobby_map::Press_battle().Detach();
}

// Keeps time with the last scene's animation: the arrow leaves, lands, and the picture lifts.
engine::Task<> Prolog::Hide() {
    co_await engine::WaitRealSeconds(0.5f);
    Sound::Play(engine::Audio::Load("bow_release"));
    co_await engine::WaitRealSeconds(2.1f);
    Sound::Play(engine::Audio::Load("drop"));
    co_await engine::WaitRealSeconds(1);
    if (!window.IsOpen()) co_return;
    window.Close();
    userData::Set_isWatchedProlog();
    co_await userData_transfer::SaveLocalForce("process");
}

}  // namespace orvanthal
