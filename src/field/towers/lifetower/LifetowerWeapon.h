#pragma once

#include "towers/Blow.h"
#include "towers/lifetower/Lifetower.h"

namespace engine {
class Animator;
}

namespace orvanthal {

class Lifetower_progress_coolAtk;

// What the life towers' weapons share: after each cool-down, a homing shot at the nearest enemy. They differ
// in their sound and in what the shot does when it arrives.
class LifetowerWeapon : public engine::Component {
public:
    // A shot at the end of its flight. Its stats are those of the moment when it was fired.
    struct Impact {
        engine::Ref<Enemy> enemy;  // empty when it died meanwhile
        engine::Vec2 pos_hitbox;   // where the enemy was seen last
        engine::Vec2 pos_feet;
        Blow blow;
        float splash_radius = 0;
    };
    virtual void Hit(const Impact& impact) = 0;

    void start() final;
    void update() final;

protected:
    virtual void Play_sound() const = 0;
    virtual float splash_radius() const { return 0; }

    engine::Ref<Lifetower> lifetower;

private:
    void Attack();
    bool IsTargetInRange(const Enemy& target) const;
    void Shoot(Enemy& target);

    float timer_atk = 0;
    engine::Ref<engine::Node> trShoot;
    engine::Ref<engine::Animator> anim;
    engine::Ref<Lifetower_progress_coolAtk> bar;
};

}  // namespace orvanthal
