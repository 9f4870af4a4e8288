#include "lobby/backdrop/Lobby_field_dummy_bullet.h"

#include <cmath>
#include <numbers>

#include "app/state/states.h"
#include "lobby/backdrop/Lobby_field.h"
#include "lobby/backdrop/Lobby_field_dummy_enemy.h"
#include "platform/time/Clock.h"

namespace orvanthal {
namespace {

constexpr int hotHeartId = 101;
constexpr float shotSpeed = 100;
constexpr float shotScale = 0.5f;
constexpr float hitDistance = 1;
constexpr float lingerSeconds = 0.1f;
constexpr float smokeSeconds = 1.5f;

}  // namespace

void Lobby_field_dummy_bullet::Init(Lobby_field_dummy_enemy& target_enemy, int lifetower_id) {
    target = target_enemy;
    isFire = lifetower_id == hotHeartId;
    const engine::Vec2 way = target->GetNode().WorldPosition() - GetNode().WorldPosition();
    GetNode().SetRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    GetNode().SetScale(shotScale);
}

void Lobby_field_dummy_bullet::update() {
    if (!states::isPlay || !target) return;
    const engine::Vec2 goal = target->GetNode().WorldPosition();
    const float step = shotSpeed * engine::Clock::Delta();
    GetNode().SetWorldPosition(engine::MoveTowards(GetNode().WorldPosition(), goal, step));
    CheckDistance();
}

void Lobby_field_dummy_bullet::CheckDistance() {
    const engine::Vec2 here = GetNode().WorldPosition();
    if (here.Distance(target->GetNode().WorldPosition()) >= hitDistance) return;
    GetNode().DestroyAfter(lingerSeconds);
    if (isFire) {
        engine::Node& effects = Lobby_field::trScene().Get("dummy_fx");
        engine::Node& smoke = Lobby_field::Make_model("new/bullet/8_disapear", effects, here);
        smoke.SetScale(shotScale);
        smoke.DestroyAfter(smokeSeconds);
    }
    target->Die();
}

}  // namespace orvanthal
