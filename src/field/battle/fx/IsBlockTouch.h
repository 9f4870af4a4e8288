#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks what lies in the way of touches.
class IsBlockTouch final : public engine::Component {};

}  // namespace orvanthal
