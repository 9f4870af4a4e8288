/*
 * Hands the registration of drawing, navigation, physics and ui components to one function each; a
 * further group needs its call here.
 */
#include "platform/loop/EngineComponents.h"

#include "platform/drawing/DrawingComponents.h"
#include "platform/navigation/NavigationComponents.h"
#include "platform/physics/PhysicsComponents.h"
#include "platform/ui/UiComponents.h"

namespace engine {

void EngineComponents::Register() {
    RegisterDrawingComponents();
    RegisterNavigationComponents();
    RegisterPhysicsComponents();
    RegisterUiComponents();
}

}  // namespace engine
