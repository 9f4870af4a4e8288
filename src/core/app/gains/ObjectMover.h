#pragma once

#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Glides its node from one point to another, and destroys it there. Nothing in the game uses it.
class ObjectMover final : public engine::Component {
public:
    void Init(engine::Vec2 start, engine::Vec2 end);
    void Cancel() { GetNode().Destroy(); }

private:
    engine::Task<> Move(engine::Vec2 pos_start, engine::Vec2 pos_end);
};

}  // namespace orvanthal
