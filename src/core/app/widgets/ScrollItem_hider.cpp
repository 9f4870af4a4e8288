/*
 * Compares the item's height with the two marks of its list and switches the "layout" to match.
 * Init checks at once and lets update repeat the check about every 0.3 seconds.
 */
#include "app/widgets/ScrollItem_hider.h"

#include "platform/scene/Node.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void ScrollItem_hider::Init() {
    objLayout = GetNode().Get("layout");
    CheckPosition();
    isCheckPos = true;
}

void ScrollItem_hider::update() {
    if (!isCheckPos) return;
    timer += engine::Clock::Delta();
    if (timer <= 0.3f) return;
    timer = 0;
    CheckPosition();
}

void ScrollItem_hider::CheckPosition() {
    engine::Node& list = *GetNode().Parent()->Parent()->Parent();
    pos_top = list.Get("pos_top").WorldPosition();
    pos_bottom = list.Get("pos_bottom").WorldPosition();
    const float y = GetNode().WorldPosition().y;
    // An item exactly on a mark still counts as visible.
    objLayout->SetActive(y <= pos_top.y && y >= pos_bottom.y);
}

}  // namespace orvanthal
