#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks a node as a tool field. It does nothing by itself.
class toolField final : public engine::Component {};

}  // namespace orvanthal
