#pragma once

#include "platform/scene/Node.h"

namespace orvanthal {

// Flies its node to a target that may move, faster and faster, and destroys it there. Nothing in the game
// uses it.
class SelfMover final : public engine::Component {
public:
    void Init(engine::Vec2 start, engine::Vec2 end, engine::Node& target, float seconds);

    void update() override;

private:
    engine::Ref<engine::Node> trTarget;
    engine::Vec2 posStart;
    engine::Vec2 posEnd;  // where the target was last
    float duration = 0;
    float timer = 0;
    bool isMove = false;
};

}  // namespace orvanthal
