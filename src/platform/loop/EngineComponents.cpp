#include "platform/loop/EngineComponents.h"

#include "platform/drawing/DrawingComponents.h"
#include "platform/ui/UiComponents.h"

namespace engine {

void EngineComponents::Register() {
    RegisterDrawingComponents();
    RegisterUiComponents();
}

}  // namespace engine
