#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks an artifact in a list. No screen has one.
class Item_artifact final : public engine::Component {};

}  // namespace orvanthal
