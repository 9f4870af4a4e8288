#pragma once

#include <string>

#include "platform/scene/Node.h"

namespace orvanthal {

// Shows a price in tower points as so many of the ten dots that stand below the node.
inline void PricePips(engine::Node& pips, int price) {
    for (int i = 0; i < 10; ++i) pips.Get(std::to_string(i)).SetActive(i < price);
}

}  // namespace orvanthal
