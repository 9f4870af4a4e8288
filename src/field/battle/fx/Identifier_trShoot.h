#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks the node of a tower from which it shoots.
class Identifier_trShoot final : public engine::Component {};

}  // namespace orvanthal
