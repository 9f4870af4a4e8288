#pragma once

#include <string>
#include <string_view>

#include "platform/scene/Node.h"

namespace orvanthal {

class Enemy;
class Unit;

// A ball bounces off enemies, towers and the edge of the field until it has gone its tower's range, and
// passes under fliers. It takes along all that it needs of its tower, and so outlasts it.
class Unit_tower_superball_bullet final : public engine::Component {
public:
    static constexpr std::string_view pool = "bullet_superball";

    void Init(const Unit& tower, engine::Vec2 direction);

    void update() override;
    void onTriggerEnter(engine::Collider& other) override;
    void onTriggerStay(engine::Collider& other) override;

private:
    static bool IsWall(const engine::Collider& collider);
    void Bounce_off(const engine::Collider& other);
    void Head_for(engine::Vec2 direction);
    bool IsAbleToAttack(const Enemy& enemy) const;
    void Hit(Enemy& enemy) const;

    engine::Ref<engine::Node> trSprite;
    engine::Vec2 move_dir;
    float total_distance = 0;

    float move_speed = 0;
    float range = 0;
    float atk = 0;
    float critical_rate = 0;
    std::string tower_key;
    bool has_targetGround = false;
    bool has_targetUnderground = false;
    bool is_seek = false;
};

}  // namespace orvanthal
