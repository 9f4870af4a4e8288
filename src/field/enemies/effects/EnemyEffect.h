#pragma once

#include <optional>

#include "platform/scene/Component.h"

namespace orvanthal {

class Enemy;

// Something that changes the enemy that carries it for some seconds of game time, and then takes itself off.
class EnemyEffect : public engine::Component {
public:
    void update() override;

    float duration = 0;
    float timer = 0;
    bool isTimer = false;  // it works

protected:
    void Begin(float seconds);
    // It stops working, and goes a moment later unless it begins anew.
    void Wear_off();
    virtual void Expire() = 0;
    Enemy* Owner() const;  // nullptr when it is dead

private:
    std::optional<float> lingerSeconds;
};

}  // namespace orvanthal
