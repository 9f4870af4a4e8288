#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks what the mouse can take hold of.
class Grab_mouse final : public engine::Component {};

}  // namespace orvanthal
