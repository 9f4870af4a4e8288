#include "lobby/backdrop/Lobby_field_dummy_enemy.h"

#include "app/state/states.h"
#include "data/battle/json_enemy.h"
#include "lobby/backdrop/Lobby_field.h"
#include "lobby/backdrop/Lobby_field_dummy_lifetower.h"
#include "platform/time/Clock.h"

namespace orvanthal {
namespace {

constexpr float shareOfBattleSpeed = 0.5f;
constexpr float towerReach = 3.5f;
constexpr float burstSeconds = 2;

}  // namespace

void Lobby_field_dummy_enemy::Init(int enemy_id) {
    targetPos = Lobby_field::trScene().Get("pos_base").WorldPosition();
    moveSpeed = json_enemy::move_speed(enemy_id) * shareOfBattleSpeed;
    // They are drawn looking to the right.
    if (targetPos.x < GetNode().WorldPosition().x) GetNode().Get("sprite").SetScale({-1, 1});
}

void Lobby_field_dummy_enemy::update() {
    if (!states::isPlay) return;
    const float step = moveSpeed * engine::Clock::Delta();
    GetNode().SetWorldPosition(engine::MoveTowards(GetNode().WorldPosition(), targetPos, step));
    if (!isClosed) CheckDistance();
}

void Lobby_field_dummy_enemy::CheckDistance() {
    if (GetNode().WorldPosition().Distance(targetPos) >= towerReach) return;
    isClosed = true;
    Lobby_field::trScene().Get<Lobby_field_dummy_lifetower>("dummy_lifetower").Shoot(*this);
}

void Lobby_field_dummy_enemy::Die() {
    engine::Node& effects = Lobby_field::trScene().Get("dummy_fx");
    Lobby_field::Make_model("new/fx/fx_enemy_die", effects, GetNode().WorldPosition())
        .DestroyAfter(burstSeconds);
    GetNode().Destroy();
}

}  // namespace orvanthal
