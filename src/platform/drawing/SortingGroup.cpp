#include "platform/drawing/SortingGroup.h"

#include "platform/scene/Attributes.h"

namespace engine {

void SortingGroup::Read(const Attributes& attributes) { order = attributes.Whole("order"); }

}  // namespace engine
