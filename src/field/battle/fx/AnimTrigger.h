#pragma once

#include "platform/scene/Node.h"

namespace orvanthal {

// What can be done with an animated node when its animation is over. Nothing in the game uses it.
class AnimTrigger final : public engine::Component {
public:
    void Set_idle();
    void PutToPool() { GetNode().Destroy(); }
};

}  // namespace orvanthal
