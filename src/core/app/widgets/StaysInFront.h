#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// Keeps its node above its neighbours, also above those that come later. Of several such the newest lies on
// top.
class StaysInFront final : public engine::Component {
public:
    void update() override {
        const engine::Node& mine = GetNode();
        for (engine::Node* other : mine.Parent()->Children()) {
            const bool isInFront = other->SiblingIndex() > mine.SiblingIndex();
            if (isInFront && !other->Find<StaysInFront>()) other->SetSiblingIndex(mine.SiblingIndex());
        }
    }
};

}  // namespace orvanthal
