/*
 * Reads the levels of the pass, refusing a repeated id, and takes the rewards of both tracks from
 * the "reward_" columns.
 */
#include "data/progress/json_pass.h"

namespace orvanthal {

void json_pass::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id"})) Set_data(cells.Whole("id", 0), cells);
}

void json_pass::Set_data(int id, const Cells& cells) {
    PassRow* row = data.Add(id);
    if (!row) cells.RefuseRepeated("! ERROR. duplicated ui id : ", id);
    row->reward.Read(cells, "reward_");
}

}  // namespace orvanthal
