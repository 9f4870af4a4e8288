#pragma once

#include "platform/drawing/BranchLook.h"

namespace orvanthal {

// The red flash of a hit: add it to a node, and all that the node shows lights up for a single frame,
// whatever colours it has. It takes itself off again.
class SpriteRed final : public engine::BranchLook {
public:
    SpriteRed();

    void update() override;

private:
    double hitAt;  // real time
};

}  // namespace orvanthal
