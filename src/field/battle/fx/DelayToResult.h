#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks an effect that comes before the result of a battle.
class DelayToResult final : public engine::Component {};

}  // namespace orvanthal
