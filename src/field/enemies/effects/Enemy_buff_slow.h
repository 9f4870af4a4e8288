#pragma once

#include "enemies/effects/EnemyEffect.h"

namespace orvanthal {

// Takes a share of an enemy's speed. It may carry several, of which the strongest counts.
class Enemy_buff_slow final : public EnemyEffect {
public:
    static constexpr float untilStopped = 99999;  // the seconds of a swamp's

    // Slows an enemy for a while, in place of a slow of this kind before, also a stronger one. Those of
    // swamps stay as they are.
    static void Put_on(Enemy& enemy, float amount, float seconds);

    // A second call begins anew, with the new amount and the longer of the two durations.
    void Init(float amount, float seconds);
    void Stop();

    float buff_amount = 0;

private:
    void Expire() override { Stop(); }
    void Tell_owner() const;
};

}  // namespace orvanthal
