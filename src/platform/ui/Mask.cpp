/*
 * Opens a clip on the node's rectangle before the children draw and closes it after them.
 */
#include "platform/ui/Mask.h"

#include "platform/drawing/Painter.h"
#include "platform/scene/Node.h"

namespace engine {

void Mask::Draw(Painter& painter) { painter.BeginClip(GetNode().LocalRect()); }
void Mask::DrawAfterChildren(Painter& painter) { painter.EndClip(); }

}  // namespace engine
