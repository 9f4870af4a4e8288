#pragma once

#include "enemies/effects/EnemyEffect.h"

namespace orvanthal {

// Takes a share of an enemy's speed. It may carry several, of which the strongest counts.
class Enemy_buff_slow final : public EnemyEffect {
public:
    // A second call begins anew, with the new amount and the longer of the two durations.
    void Init(float amount, float seconds);
    void Stop();

    float buff_amount = 0;

private:
    void Expire() override { Stop(); }
    void Tell_owner() const;
};

}  // namespace orvanthal
