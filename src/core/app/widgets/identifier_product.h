#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Marks a product slot of the shop. The node's name is the product's number.
class identifier_product final : public engine::Component {};

}  // namespace orvanthal
