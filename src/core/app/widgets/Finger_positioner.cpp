/*
 * Copies the target's world position to its own node in each frame, once Set_position has named a
 * target.
 */
#include "app/widgets/Finger_positioner.h"

#include "platform/scene/Node.h"

namespace orvanthal {

void Finger_positioner::Set_position(engine::Node& tr) {
    trTarget = tr;
    isTracking = true;
}

void Finger_positioner::update() {
    if (isTracking && trTarget) GetNode().SetWorldPosition(trTarget->WorldPosition());
}

}  // namespace orvanthal
