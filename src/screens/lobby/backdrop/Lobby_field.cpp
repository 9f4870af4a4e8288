#include "lobby/backdrop/Lobby_field.h"

#include <algorithm>
#include <vector>

#include "app/state/states.h"
#include "app/tool/v.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_wave.h"
#include "lobby/backdrop/Lobby_field_dummy_enemy.h"
#include "lobby/backdrop/Lobby_field_dummy_lifetower.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Sprite.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "platform/random/Whim.h"
#include "platform/scene/Templates.h"
#include "platform/time/Clock.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using engine::Node;
using engine::Vec2;
using engine::Whim;

constexpr int firstCrowd = 40;
constexpr int largestCrowd = 50;
constexpr float secondsBetweenEnemies = 0.1f;
constexpr float bossChance = 0.05f;
constexpr float enemyScale = 0.7f;

Vec2 somewhereAround(const char* anchor, Vec2 reach) {
    return Lobby_field::trScene().Get(anchor).WorldPosition() +
           Vec2{Whim::Between(-reach.x, reach.x), Whim::Between(-reach.y, reach.y)};
}

int nextStageId() {
    const int cleared = std::max(0, userData::Get_cleared_stage_id("tiny"));
    return std::min(cleared + 1, json_wave::last_stage_id_tiny());
}

int chooseEnemyId() {
    const int stageId = nextStageId();
    const bool wantsBoss = Whim::Between(0, 1) < bossChance;
    std::vector<int> pool;
    for (const auto kind : {json_wave::fixed_enemies, json_wave::default_enemies}) {
        for (const int id : kind("tiny", stageId)) {
            if (json_enemy::Is_boss(id) == wantsBoss && std::ranges::count(pool, id) == 0) pool.push_back(id);
        }
    }
    return pool.empty() ? 0 : pool[static_cast<size_t>(Whim::Whole(0, static_cast<int>(pool.size())))];
}

// As much of the land as shows no edge of it, whatever the shape of the screen.
void fitCamera() {
    auto& camera = v::trCam_lifetower().Get<engine::Camera>();
    const Vec2 land = v::trCam_lifetower().Get<engine::Sprite>("view/ground").Bounds().Size();
    camera.SetSize(std::min(land.y, land.x / camera.AspectRatio()) / 2);
}

// The ground of the other screens would cover it.
void showBackdrop(bool shows) {
    v::trCam_lifetower().SetActive(shows);
    v::trWindow().Get("bg").SetActive(!shows);
}

}  // namespace

Node& Lobby_field::trScene() { return v::trCam_lifetower().Get("scene"); }

Node& Lobby_field::Make_model(const std::string& template_, Node& parent, Vec2 position) {
    // Below a hidden node first, so that the physics never hears of it.
    Node& model = engine::Templates::Make(template_, v::trCam_lifetower().Get("backstage"));
    for (auto* collider : model.FindAllBelow<engine::Collider>()) collider->Destroy();
    for (auto* body : model.FindAllBelow<engine::Body>()) body->Destroy();
    model.SetParentKeepLocal(parent);
    model.SetWorldPosition(position);
    return model;
}

void Lobby_field::start() { Make_enemy_init(); }

void Lobby_field::update() {
    if (!isPlay) return;
    fitCamera();
    if (!states::isPlay || states::isIngamePlay) return;
    timer += engine::Clock::Delta();
    if (timer <= cool || trScene().Get("dummy_enemy").ChildCount() > largestCrowd) return;
    cool = Whim::Between(0.5f, 1.5f);
    timer = 0;
    Make_enemy_default();
}

void Lobby_field::Resume() {
    isPlay = true;
    showBackdrop(true);
    fitCamera();
    // Each time: the player may have changed to another account.
    Set_lifetower(userData::selected_lifeTowerId());
}

void Lobby_field::Pause() {
    isPlay = false;
    showBackdrop(false);
}

void Lobby_field::End() {
    makeEnemyQueue = {};  // which ends its routine
    for (const char* container : {"dummy_enemy", "dummy_bullet", "dummy_fx"}) {
        trScene().Get(container).DestroyChildren();
    }
    Pause();
}

void Lobby_field::Set_lifetower(int uniqueId_lifetower) {
    const int id = userData::Get_itemId("lifetower", uniqueId_lifetower);
    if (lifetower) lifetower->Destroy();
    lifetower = Make_model("new/lifetower/" + std::to_string(id), trScene(), trScene().WorldPosition());
    lifetower->Rename("dummy_lifetower");
    lifetower->Add<Lobby_field_dummy_lifetower>().Init(id);
}

void Lobby_field::Make_enemy_init() {
    for (int i = 0; i < firstCrowd; ++i) Make_enemy(somewhereAround("pos_spawn_init", {6, 3.5f}));
}

void Lobby_field::Make_enemy_default() { Make_enemy(somewhereAround("pos_spawn_default", {7, 2})); }

void Lobby_field::Make_enemy(Vec2 pos_spawn) {
    makeEnemyQueue.push(pos_spawn);
    if (!isMakingEnemy) Make_enemy_queue().Detach();
}

// One after the other, so that no frame has to make a whole crowd.
engine::Task<> Lobby_field::Make_enemy_queue() {
    isMakingEnemy = true;
    while (!makeEnemyQueue.empty()) {
        Make_enemy_immediate(makeEnemyQueue.front());
        makeEnemyQueue.pop();
        co_await WaitSeconds(secondsBetweenEnemies);
    }
    isMakingEnemy = false;
}

void Lobby_field::Make_enemy_immediate(Vec2 pos_spawn) {
    const int id = chooseEnemyId();
    Node& enemy = Make_model("new/enemy/" + std::to_string(id), trScene().Get("dummy_enemy"), pos_spawn);
    enemy.SetScale(enemyScale);
    enemy.Rename("dummy_enemy");
    enemy.Add<Lobby_field_dummy_enemy>().Init(id);
}

}  // namespace orvanthal
