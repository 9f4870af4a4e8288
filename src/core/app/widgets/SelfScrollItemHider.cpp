/*
 * Fetches the "layout" at start, then compares the item's x with the left and right marks of the
 * UI in each frame.
 */
#include "app/widgets/SelfScrollItemHider.h"

#include "app/tool/v.h"
#include "platform/scene/Node.h"

namespace orvanthal {

void SelfScrollItemHider::start() {
    trLayout = GetNode().Get("layout");
    isCheck = true;
}

void SelfScrollItemHider::update() {
    if (!isCheck) return;
    // Both limits lie 1 beyond their marks, so the layout is back before the item's middle reaches
    // the mark.
    limitLeft = v::trUI().Get("pos/left").WorldPosition().x - 1;
    limitRight = v::trUI().Get("pos/right").WorldPosition().x + 1;
    const float x = GetNode().WorldPosition().x;
    isShow = x > limitLeft && x < limitRight;
    if (trLayout->IsActive() != isShow) trLayout->SetActive(isShow);
}

}  // namespace orvanthal
