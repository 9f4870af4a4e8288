#pragma once

#include "towers/TowerBehaviour.h"

namespace orvanthal {

class Unit_progress_coolAtk;

// A tower that cools down, with its bar, and then tries at every step to act until it has. A new one begins
// with a whole cool-down.
class TimedTower : public TowerBehaviour {
public:
    void awake() final;
    void update() final;

protected:
    // What a stun holds up.
    enum class Stun { Nothing, CoolDown, Everything };

    explicit TimedTower(Stun stunHolds = Stun::CoolDown) : stun(stunHolds) {}

    virtual float CoolDown() { return stats().cool_atk(); }
    virtual bool Attack() = 0;  // false: there was nothing to do, and it stays ready
    virtual void Rotate() {}    // at every step that isn't held up
    virtual void Spin() {}      // at every step, stunned or not

private:
    Stun stun;
    float cool_attack_timer = 0;
    bool isReadyShoot = false;
    engine::Ref<Unit_progress_coolAtk> coolAtkProgress;
};

}  // namespace orvanthal
