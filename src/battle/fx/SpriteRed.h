#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// The red flash of a hit: add it to a node, and all that the node shows lights up for a moment. It takes
// itself off again.
class SpriteRed final : public engine::Component {
public:
    void start() override;
    void update() override;
    void onDestroy() override;
};

}  // namespace orvanthal
