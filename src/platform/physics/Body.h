#pragma once

#include "platform/scene/Node.h"

namespace engine {

// Lets a node be pushed: it glides on and slows down. It never turns, falls or bumps into anything.
// In templates: <Body damping="5"/>
class Body final : public Component {
public:
    // Every body weighs 1: an impulse of 60 makes it 60 units a second faster.
    void ApplyImpulse(Vec2 impulse) { velocity += impulse; }
    Vec2 Velocity() const { return velocity; }
    void SetVelocity(Vec2 newVelocity) { velocity = newVelocity; }

    void fixedUpdate() override;
    void Read(const Attributes& attributes) override;

private:
    Vec2 velocity;
    float damping = 5;  // the share of its speed that it loses in a second
};

}  // namespace engine
