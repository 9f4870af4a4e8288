#include "platform/scene/Object.h"

namespace engine {
namespace {

void Part(Object::Life* life) {
    life->target = nullptr;
    if (life->handles == 0) delete life;
}

}  // namespace

Object::~Object() {
    // Nodes and components call ForgetHandles before: their path can't be told any more here.
    if (life) Part(life);
}

void Object::ForgetHandles() {
    if (!life) return;
    if (life->handles > 0) life->lastPath = Path();
    Part(life);
    life = nullptr;
}

Object::Life* Object::ShareLife() {
    if (!life) life = new Life{this, 0, {}};
    return life;
}

}  // namespace engine
