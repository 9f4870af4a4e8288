/*
 * Creates flying objects and moves them. The final update calls the subclass's Move only while the
 * thrower exists, and otherwise destroys the object; Move can use HomeIn to fly at a point.
 */
#include "towers/Shot.h"

#include <cmath>
#include <numbers>

#include "app/tool/v.h"
#include "battle/fx/Effects.h"
#include "platform/scene/Templates.h"
#include "platform/time/Clock.h"

namespace orvanthal {

engine::Node& Shot::Make(std::string_view templateName, engine::Vec2 position, float size) {
    engine::Node& node = engine::Templates::Make(templateName, v::trBullet());
    node.SetScale(v::default_size * size);
    node.SetWorldPosition(position);
    return node;
}

float Shot::DegreesOf(engine::Vec2 direction) {
    // Up, (0, 1), gives 90 and left, (-1, 0), gives 180.
    return std::atan2(direction.y, direction.x) * 180 / std::numbers::pi_v<float>;
}

void Shot::update() {
    if (owner) {
        Move();
    } else {
        SelfDestroy();
    }
}

void Shot::Face(engine::Vec2 direction) { GetNode().SetRotation(DegreesOf(direction)); }

bool Shot::HomeIn(engine::Vec2 aim, float speed, float reach) {
    const engine::Vec2 position = GetNode().WorldPosition();
    // Tested before the step, so a shot that is already at its aim never has to face a direction
    // of no length.
    if (position.Distance(aim) <= reach) return true;
    Face(aim - position);
    GetNode().SetWorldPosition(engine::MoveTowards(position, aim, speed * engine::Clock::Delta()));
    return false;
}

void Shot::Show_blast(engine::Vec2 center, float radius) {
    constexpr float drawnRadius = 18;
    // A radius of 36 doubles the drawing.
    Effects::Show("new/fx/fx_explosion_cannon", center, 1.5f, radius / drawnRadius);
}

}  // namespace orvanthal
