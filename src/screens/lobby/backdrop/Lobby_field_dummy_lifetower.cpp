#include "lobby/backdrop/Lobby_field_dummy_lifetower.h"

#include "lobby/backdrop/Lobby_field.h"
#include "lobby/backdrop/Lobby_field_dummy_bullet.h"
#include "platform/animation/Animator.h"

namespace orvanthal {

void Lobby_field_dummy_lifetower::Init(int lifetower_id) {
    id = lifetower_id;
    // The battle's marks, and the footing that the keep replaces.
    for (const char* part : {"selector", "range", "shadow", "sprite/platform", "sprite/step"}) {
        GetNode().Get(part).SetActive(false);
    }
}

void Lobby_field_dummy_lifetower::Shoot(Lobby_field_dummy_enemy& target_enemy) {
    const engine::Vec2 muzzle = GetNode().Get("sprite/body/crystal/pos_shoot").WorldPosition();
    engine::Node& shots = Lobby_field::trScene().Get("dummy_bullet");
    engine::Node& shot = Lobby_field::Make_model("new/bullet/" + std::to_string(id), shots, muzzle);
    shot.Add<Lobby_field_dummy_bullet>().Init(target_enemy, id);
    GetNode().Get<engine::Animator>().Play("shoot", true);
}

}  // namespace orvanthal
