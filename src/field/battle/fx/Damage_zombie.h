#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks an effect that stands for damage to an enemy.
class Damage_zombie final : public engine::Component {};

}  // namespace orvanthal
