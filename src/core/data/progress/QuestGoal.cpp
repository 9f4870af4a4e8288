/*
 * Fills the fields that the quest tables share. The caller chooses what an empty goal or reward
 * means: json_pass_quest passes 0, json_quest -1.
 */
#include "data/progress/QuestGoal.h"

#include "data/reading/Cells.h"

namespace orvanthal {

void QuestGoal::Read(const Cells& cells, int whenEmpty) {
    type = cells.Text("type");
    progress_max = cells.Whole("progress_max", whenEmpty);
    progress_type = cells.Text("progress_type");
    target_value = cells.Whole("target_value", -1);
    reward_amount = cells.Whole("reward_amount", whenEmpty);
    name_id = cells.Whole("label_name_id", 0);
}

}  // namespace orvanthal
