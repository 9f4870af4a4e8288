#pragma once

#include <string_view>

#include "platform/scene/Node.h"

namespace orvanthal {

// Something that a tower has thrown. It is a component of the flying object, and vanishes with its tower.
class Shot : public engine::Component {
public:
    static constexpr float smallSize = 0.85f;

    // Makes the object of a shot, among all the others; `size` 1 is that of a tower.
    static engine::Node& Make(std::string_view templateName, engine::Vec2 position, float size = 1);
    static float DegreesOf(engine::Vec2 direction);
    static void Show_blast(engine::Vec2 center, float radius);  // as wide as what it hurts

    void update() final;

protected:
    explicit Shot(engine::Component& thrower) : owner(thrower) {}

    // One step of the flight. The tower still stands.
    virtual void Move() = 0;

    void Face(engine::Vec2 direction);  // shots are drawn flying to the right
    // Flies a step straight at a point; true, and no step, when it is within reach of it.
    bool HomeIn(engine::Vec2 aim, float speed, float reach);
    void SelfDestroy() { GetNode().Destroy(); }

private:
    engine::Ref<engine::Component> owner;
};

}  // namespace orvanthal
