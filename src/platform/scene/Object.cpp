#include "platform/scene/Object.h"

namespace engine {
namespace {

void leave(Object::Life* life) {
    life->target = nullptr;
    Object::FreeIfUnused(life);
}

}  // namespace

Object::~Object() {
    // Nodes and components call EndHandles before: their path can't be told any more here.
    if (life) leave(life);
}

void Object::ForgetHandles() {
    if (!life) return;
    if (life->handles > 0) life->lastPath = Path();
    leave(life);
    life = nullptr;
}

void Object::EndHandles() {
    ForgetHandles();
    hasEnded = true;
}

void Object::FreeIfUnused(Life* life) {
    if (!life->target && life->handles == 0) delete life;
}

Object::Life* Object::ShareLife() {
    if (hasEnded) return new Life{nullptr, 0, Path()};
    if (!life) life = new Life{this, 0, {}};
    return life;
}

}  // namespace engine
