#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks a number.
class FixedFont_number final : public engine::Component {};

}  // namespace orvanthal
