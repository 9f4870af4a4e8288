/*
 * At each update, moves siblings that are drawn over a message back to its place.
 */
#include "app/windows/StayInFront.h"

#include "platform/scene/Node.h"

namespace orvanthal {

void StayInFront::update() {
    engine::Node& message = GetNode();
    for (engine::Node* other : message.Parent()->Children()) {
        const bool isInFront = other->SiblingIndex() > message.SiblingIndex();
        // Other such messages are left alone, or two of them would keep pushing each other back.
        if (isInFront && !other->Find<StayInFront>()) other->SetSiblingIndex(message.SiblingIndex());
    }
}

}  // namespace orvanthal
