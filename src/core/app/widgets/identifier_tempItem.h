#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks an item that is not the player's yet.
class identifier_tempItem final : public engine::Component {};

}  // namespace orvanthal
