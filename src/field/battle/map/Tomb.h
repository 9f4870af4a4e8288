#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks a place where enemies come from.
class Tomb final : public engine::Component {};

}  // namespace orvanthal
