#pragma once

#include <string_view>

#include "platform/base/OrderedMap.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// The shop.
class Lobby_shop {
public:
    static void Hide() {}
    static void Init_dailyItems() {}
    static void Check_new() {}  // whether something is free
    static void Press_tap(std::string_view) {}

    static inline engine::Ref<engine::Node> tr;                              // the screen, once it stands
    static inline engine::OrderedMap<engine::Ref<engine::Node>> trContents;  // by tab
};

}  // namespace orvanthal
