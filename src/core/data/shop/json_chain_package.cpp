/*
 * Fills the table of chain package steps from its sheet and answers price questions from it. Load
 * has to come first.
 */
#include "data/shop/json_chain_package.h"

namespace orvanthal {

void json_chain_package::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id"})) Set_data(cells.Whole("id", 0), cells);
}

void json_chain_package::Set_data(int id, const Cells& cells) {
    ChainPackageRow* row = data.Add(id);
    // The next line uses row, which is null for a repeated id, so this call must not return.
    if (!row) cells.RefuseRepeated("! ERROR. duplicated ui id : ", id);
    row->reward.Read(cells, "reward_");
    row->price_type = cells.Text("price_type");
    row->price_amount = cells.Whole("price_amount", 0);
}

const std::string& json_chain_package::price_type(int id) { return data.At(id).price_type; }
int json_chain_package::price_amount(int id) { return data.At(id).price_amount; }

}  // namespace orvanthal
