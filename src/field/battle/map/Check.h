#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks a node of a map for a closer look.
class Check final : public engine::Component {};

}  // namespace orvanthal
