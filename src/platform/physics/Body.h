#pragma once

#include "platform/scene/Node.h"

namespace engine {

// Lets a node be pushed: it glides on and slows down. It never turns, falls or bumps into anything.
// In templates: <Body damping="5"/>
class Body final : public Component {
public:
    // Every body weighs 1: an impulse of 60 makes it 60 units a second faster. A kinematic one ignores it.
    void ApplyImpulse(Vec2 impulse);
    Vec2 Velocity() const { return velocity; }
    void SetVelocity(Vec2 newVelocity) { velocity = newVelocity; }
    void SetDamping(float share) { damping = share; }  // of its speed that it loses in a second
    void SetKinematic(bool kinematic) { isKinematic = kinematic; }
    bool IsKinematic() const { return isKinematic; }

    void fixedUpdate() override;
    void Read(const Attributes& attributes) override;

private:
    Vec2 velocity;
    float damping = 5;
    bool isKinematic = false;
};

}  // namespace engine
