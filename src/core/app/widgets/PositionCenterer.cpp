/*
 * Sets the position once, on awake, so later moves are kept.
 */
#include "app/widgets/PositionCenterer.h"

#include "platform/scene/Node.h"

namespace orvanthal {

void PositionCenterer::awake() { GetNode().SetWorldPosition({0, 0}); }

}  // namespace orvanthal
