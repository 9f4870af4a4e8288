#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// Keeps its node above its neighbours, also above those that come later.
class StaysInFront final : public engine::Component {
public:
    void update() override {
        if (GetNode().SiblingIndex() + 1 < GetNode().Parent()->ChildCount()) GetNode().SetAsLast();
    }
};

}  // namespace orvanthal
