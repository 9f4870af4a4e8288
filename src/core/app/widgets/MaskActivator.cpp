/*
 * Needs a Mask that already stands on the node, and enables it at start.
 */
#include "app/widgets/MaskActivator.h"

#include "platform/scene/Node.h"
#include "platform/ui/Mask.h"

namespace orvanthal {

void MaskActivator::start() { GetNode().Get<engine::Mask>().SetEnabled(true); }

}  // namespace orvanthal
