#pragma once

#include "player/store/Record.h"

namespace orvanthal {

// Makes the records of new items. Each gets an id of its own, which counts as used even if the item is never
// given.
class ItemManager_generator {
public:
    static Record get_unit_stats(int towerId, int gradeId);
    static Record get_lifetower_stats(int lifeTowerId, int gradeId);  // life towers keep no grade
    static Record get_part_stats(int partId, int gradeId);
    static Record get_magicstone_stats(int stoneId, int gradeId);
};

}  // namespace orvanthal
