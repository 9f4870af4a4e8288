#pragma once

#include <string>
#include <vector>

#include "data/reading/NumberedTexts.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Record;
class Sheet;

struct ChainPackageRow {
    NumberedTexts<0, 7> reward;
    std::string price_type;  // "free" or "diamond"
    int price_amount = 0;
};

// The steps of the chain package: each opens the next.
class json_chain_package {
public:
    static void Load(const Sheet& sheet);

    // Draws the items anew with every call (reward_cells.cpp).
    static std::vector<Record> Get_rewards(int id);
    static const std::string& price_type(int id);
    static int price_amount(int id);

    static inline Table<ChainPackageRow> data{"chainpack"};

private:
    static void Set_data(int id, const Cells& cells);
};

}  // namespace orvanthal
