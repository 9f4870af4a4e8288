/*
 * Reads the order at which the whole group stands,
 */
#include "platform/drawing/SortingGroup.h"

#include "platform/scene/Attributes.h"

namespace engine {

void SortingGroup::Read(const Attributes& attributes) { SetOrder(attributes.Whole("order")); }

}  // namespace engine
