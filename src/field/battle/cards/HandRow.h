#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Lays out the hand, which a finger moves sideways. Its first item, the draw button, always stays in reach:
// the cards gather beside it, each under the next.
class HandRow final : public engine::Component {
public:
    void update() override;
};

}  // namespace orvanthal
