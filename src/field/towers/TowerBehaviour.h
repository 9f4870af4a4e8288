#pragma once

#include <string_view>
#include <vector>

#include "battle/units/Unit.h"
#include "platform/audio/Audio.h"
#include "towers/Targets.h"

namespace engine {
class Animator;
}

namespace orvanthal {

// What a placed tower does, one class a kind (see README.md). This is what every kind can use: its unit and
// stats, its motion and sound, and the ways to hurt enemies.
class TowerBehaviour : public engine::Component {
public:
    // Gives a tower the behaviour of its kind (TowerBehaviour_kinds.cpp); nullptr for one that just stands.
    static TowerBehaviour* Attach(engine::Node& tower, int towerId);

    virtual void ExplosionSelf() {}  // its hit points are used up

    // A soldier on the move.
    virtual void SetAnimation_run() {}
    virtual void SetAnimation_idle() {}
    virtual void SetSprite_dir(float /*to_x*/, float /*to_y*/) {}

    Unit_stat& stats() const { return *unit->stats; }

    void start() final;

protected:
    // Before the first step, when the unit and its stats are there.
    virtual void Set_up() {}

    void Load_shootSound(std::string_view name);
    void Play_shoot();  // the motion, and the sound if one was loaded

    // With the tower's chance of a critical hit. The enemy may be gone afterwards.
    void Deal(Enemy& enemy, float damage);
    // Those that the tower can hit, among the owners of some colliders.
    Targets::List Attackable(const std::vector<engine::Collider*>& colliders) const;

    // An enemy in a blast, and the share of the blast that it takes.
    struct Caught {
        engine::Ref<Enemy> enemy;
        float share;
    };
    // A blast as wide as the tower's splash radius, which weakens to `atRim`.
    std::vector<Caught> Splash(engine::Vec2 center, float atRim) const;

    engine::Ref<Unit> unit;
    engine::Ref<engine::Animator> anim;

private:
    engine::ClipRef clip_shoot;
};

}  // namespace orvanthal
