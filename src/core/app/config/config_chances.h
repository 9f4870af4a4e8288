#pragma once

#include <array>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// How likely each grade is when a box is opened.
class config_chances {
public:
    using Chances = std::array<float, 7>;  // by grade id, "common" first

    static const engine::OrderedMap<Chances> values;  // by the key of the box

    // --- Nothing in the game calls these. ---
    static const Chances& gradeDefault();
    static const Chances& box_unit();
    static const Chances& box_magicstone();
    static const Chances& box_magicstone_special();
    static const Chances& box_part();
    static const Chances& box_part_special();
};

}  // namespace orvanthal
