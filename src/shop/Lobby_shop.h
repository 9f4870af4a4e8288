#pragma once

#include "platform/base/OrderedMap.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// The shop.
class Lobby_shop {
public:
    static inline engine::OrderedMap<engine::Ref<engine::Node>> trContents;  // by tab
};

}  // namespace orvanthal
