#pragma once

#include "enemies/effects/EnemyEffect.h"

namespace orvanthal {

// The dash of an enemy that was hit: adds a share of its speed, unless something slows it.
class Enemy_buff_fast final : public EnemyEffect {
public:
    void Init(float amount, float seconds);
    void Finish();

    float buff_amount = 0;

private:
    void Expire() override { Finish(); }
};

}  // namespace orvanthal
