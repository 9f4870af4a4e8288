/*
 * Names the attribute types of six slots, counted from 0, so index 3 is "nature", and offers a
 * Hide that callers can await.
 */
#pragma once

#include <array>
#include <string_view>

#include "platform/tasks/Task.h"

namespace orvanthal {

// The slots of the life stone.
class Dialog_magicstones {
public:
    static constexpr std::array<std::string_view, 6> slot_attributeTypes{"fire",   "ice",   "air",
                                                                         "nature", "light", "spirit"};

    static engine::Task<> Hide() { co_return; }
};

}  // namespace orvanthal
