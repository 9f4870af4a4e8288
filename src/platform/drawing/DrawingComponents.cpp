#include "platform/drawing/DrawingComponents.h"

#include "platform/drawing/Camera.h"
#include "platform/drawing/Line.h"
#include "platform/drawing/SortingGroup.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/Templates.h"

namespace engine {

void RegisterDrawingComponents() {
    Templates::Register<Camera>("Camera");
    Templates::Register<Line>("Line");
    Templates::Register<SortingGroup>("SortingGroup");
    Templates::Register<Sprite>("Sprite");
}

}  // namespace engine
