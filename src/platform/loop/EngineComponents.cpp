#include "platform/loop/EngineComponents.h"

#include "platform/drawing/DrawingComponents.h"

namespace engine {

void EngineComponents::Register() { RegisterDrawingComponents(); }

}  // namespace engine
