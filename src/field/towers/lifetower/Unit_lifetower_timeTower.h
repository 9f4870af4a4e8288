#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// The time tower never attacks.
class Unit_lifetower_timeTower final : public engine::Component {};

}  // namespace orvanthal
