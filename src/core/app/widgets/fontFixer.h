#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks a text that keeps its own font when the others take that of the player's language.
class fontFixer final : public engine::Component {};

}  // namespace orvanthal
