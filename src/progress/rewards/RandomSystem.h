#pragma once

#include <string_view>

namespace orvanthal {

// The draws behind a reward: which item it is, and of which grade.
class RandomSystem {
public:
    static int Get_newGradeId(std::string_view type);  // by a row of config_chances

    // Each owned copy counts once, and all towers that the player lacks count as one together.
    static int newItemId_unit();
    static int newItemId_lifetower();
    static int newItemId_part();
    static int newItemId_magicstone();
};

}  // namespace orvanthal
