/*
 * Loads the tutorial as a chain of steps, each of which names its follower, and answers lookups by
 * step id. A repeated id ends the loading.
 */
#include "data/progress/json_tutorial.h"

#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {

void json_tutorial::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id"})) Set_data(cells.Whole("id", 0), cells);
}

void json_tutorial::Set_data(int id, const Cells& cells) {
    TutorialRow* row = data.Add(id);
    if (!row) cells.RefuseRepeated("", id);
    row->desc_id = cells.Whole("label_desc_id", 0);
    row->focus = cells.Text("focus");
    row->position = cells.Text("position");
    // "end" is tested first, because Whole would log it as no number and return 0, a step id
    // instead of the end mark.
    row->next = cells.Text("next") == "end" ? -1 : cells.Whole("next", -1);
    row->tale = cells.Has("tale");
    // Without this test an empty cell would give {0}, a demand for step 0.
    if (cells.Has("require")) row->require = cells.Numbers("require");
}

int json_tutorial::next_id(int id) {
    // Find instead of At: an unknown step ends the chain with -1 and doesn't throw.
    const TutorialRow* row = data.Find(id);
    return row ? row->next : -1;
}

const std::string& json_tutorial::desc(int id) { return json::strUI(data.At(id).desc_id); }
const std::string& json_tutorial::Get_focus(int id) { return data.At(id).focus; }
const std::string& json_tutorial::Get_position(int id) { return data.At(id).position; }
const std::vector<int>& json_tutorial::RequireIds(int id) { return data.At(id).require; }

bool json_tutorial::isTale(int id) {
    const TutorialRow* row = data.Find(id);
    return row && !row->tale;
}

}  // namespace orvanthal
