#pragma once

#include "battle/fx/BattleCountdown.h"

namespace orvanthal {

// Switches its node off after some seconds of battle. In templates: <SelfDeactiver duration="0.5"/>
class SelfDeactiver final : public BattleCountdown {
public:
    void Stop() override {
        GetNode().SetActive(false);
        Destroy();
    }
};

}  // namespace orvanthal
