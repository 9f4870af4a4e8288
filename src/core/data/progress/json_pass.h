#pragma once

#include <vector>

#include "data/reading/NumberedTexts.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Record;
class Sheet;

struct PassRow {
    NumberedTexts<0, 2> reward;  // by track: 0 is free, 1 belongs to the bought pass
};

// The levels of the season pass.
class json_pass {
public:
    static void Load(const Sheet& sheet);

    // Draws the items anew with every call (reward_cells.cpp).
    static std::vector<Record> Get_rewards(int track_id, int id);

    static inline Table<PassRow> data{"pass"};

private:
    static void Set_data(int id, const Cells& cells);
};

}  // namespace orvanthal
