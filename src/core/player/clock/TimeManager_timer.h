#pragma once

#include <functional>
#include <utility>

#include "platform/scene/Component.h"

namespace orvanthal {

// Calls back with the id of an enhancement slot in every frame, until it is destroyed. Nothing in the game
// uses it.
class TimeManager_timer : public engine::Component {
public:
    void Check_enhanceSlot(int slotId, std::function<void(int)> callback) {
        slot = slotId;
        onFrame = std::move(callback);
    }

    void update() override {
        if (onFrame) onFrame(slot);
    }

private:
    int slot = 0;
    std::function<void(int)> onFrame;
};

}  // namespace orvanthal
