#pragma once

#include <string>

#include "data/reading/Table.h"

namespace orvanthal {

class Sheet;

struct SlotUpgradePriceRow {
    int element = 0;
    int magicscroll = 0;
};

// What it costs to raise a magic-stone slot from a level to the next.
class json_price_magicstone_slot_upgrade {
public:
    static void Load(const Sheet& sheet);

    static int price_element(int level_id);
    static int price_magicscroll(int level_id);

    static inline Table<SlotUpgradePriceRow, std::string> data{"magicstone_slot_upgrade_price"};
};

}  // namespace orvanthal
