#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// For those who make maps: logs, all the time, whether the corners and the middle of its node's collider lie
// on walkable ground. In templates: <CheckNavMesh/>
class CheckNavMesh final : public engine::Component {
public:
    void update() override;

    float checkRadius = 0.1f;
    bool isWalkable = false;  // at the middle
};

}  // namespace orvanthal
