/*
 * Acts once, at start, so the node can be shown again later.
 */
#include "app/widgets/self_hider.h"

#include "platform/scene/Node.h"

namespace orvanthal {

void self_hider::start() { GetNode().SetActive(false); }

}  // namespace orvanthal
