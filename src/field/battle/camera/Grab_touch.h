#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks what a finger can take hold of.
class Grab_touch final : public engine::Component {};

}  // namespace orvanthal
