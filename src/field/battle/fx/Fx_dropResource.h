#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks the effect of a dropped resource.
class Fx_dropResource final : public engine::Component {};

}  // namespace orvanthal
