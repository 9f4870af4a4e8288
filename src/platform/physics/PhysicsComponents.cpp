/*
 * Ties the physics components to the names that templates use for them; a template that has one of
 * these needs this call to come first.
 */
#include "platform/physics/PhysicsComponents.h"

#include "platform/physics/Body.h"
#include "platform/physics/BoxCollider.h"
#include "platform/physics/CircleCollider.h"
#include "platform/physics/PolygonCollider.h"
#include "platform/scene/Templates.h"

namespace engine {

void RegisterPhysicsComponents() {
    Templates::Register<BoxCollider>("Box");
    Templates::Register<CircleCollider>("Circle");
    Templates::Register<PolygonCollider>("Polygon");
    Templates::Register<Body>("Body");
}

}  // namespace engine
