#pragma once

#include "platform/drawing/BranchLook.h"

namespace orvanthal {

// The red flash of a hit: add it to a node, and all that the node shows lights up for a moment, whatever
// colours it has. It takes itself off again.
class SpriteRed final : public engine::BranchLook {
public:
    SpriteRed() { tint = {10, 0, 0, 1}; }

    void update() override;

private:
    float shown = 0;
};

}  // namespace orvanthal
