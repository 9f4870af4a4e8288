#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// A mark for objects that carry a bonus. It does nothing by itself.
class ItemManager_buff final : public engine::Component {};

}  // namespace orvanthal
