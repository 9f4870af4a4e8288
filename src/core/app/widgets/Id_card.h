#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks a card.
class Id_card final : public engine::Component {};

}  // namespace orvanthal
