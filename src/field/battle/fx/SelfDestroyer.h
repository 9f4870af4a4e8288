#pragma once

#include "platform/scene/Node.h"

namespace orvanthal {

// Destroys its node half a second after it appeared. In templates: <SelfDestroyer/>
class SelfDestroyer final : public engine::Component {
public:
    void start() override { GetNode().DestroyAfter(0.5f); }
};

}  // namespace orvanthal
