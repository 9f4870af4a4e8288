#pragma once

#include "battle/fx/BattleCountdown.h"

namespace orvanthal {

// Destroys its node after some seconds of battle. In templates: <SelfHider duration="0.5"/>
class SelfHider final : public BattleCountdown {
public:
    void Stop() override { GetNode().Destroy(); }
};

}  // namespace orvanthal
