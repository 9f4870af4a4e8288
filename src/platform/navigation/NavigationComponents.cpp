/*
 * Ties the element names Agent and Obstacle to their component types, so that templates can create
 * them.
 */
#include "platform/navigation/NavigationComponents.h"

#include "platform/navigation/Agent.h"
#include "platform/navigation/Obstacle.h"
#include "platform/scene/Templates.h"

namespace engine {

void RegisterNavigationComponents() {
    Templates::Register<Agent>("Agent");
    Templates::Register<Obstacle>("Obstacle");
}

}  // namespace engine
