#pragma once

#include "enemies/effects/EnemyEffect.h"

namespace orvanthal {

// Times an enemy's cloak: when this goes, the enemy can be seen and hit again.
class Enemy_buff_cloaking final : public EnemyEffect {
public:
    void Init(float seconds);

    void onDestroy() override;

private:
    void Expire() override { Destroy(); }

public:
    // --- Nothing in the game calls these. ---
    void Set_duration(float seconds) { duration = seconds; }
};

}  // namespace orvanthal
