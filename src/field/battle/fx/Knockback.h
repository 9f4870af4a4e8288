#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks an effect that stands for a push.
class Knockback final : public engine::Component {};

}  // namespace orvanthal
