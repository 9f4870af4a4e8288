#include "platform/drawing/DrawingComponents.h"

#include "platform/drawing/Camera.h"
#include "platform/drawing/Line.h"
#include "platform/drawing/Mosaic.h"
#include "platform/drawing/SortingGroup.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace engine {

void RegisterDrawingComponents() {
    Templates::Register<Camera>("Camera");
    Templates::Register<Image>("Image");
    Templates::Register<Line>("Line");
    Templates::Register<Mosaic>("Mosaic");
    Templates::Register<SortingGroup>("SortingGroup");
    Templates::Register<Sprite>("Sprite");
    Templates::Register<Text>("Text");
}

}  // namespace engine
