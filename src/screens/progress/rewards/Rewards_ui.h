#pragma once

#include <string>

#include "items/generators/Reward_record.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Fills the open rewards dialog: one cell after the other pops in, gems last. Lives as long as the dialog.
class Rewards_ui final : public engine::Component {
public:
    void Init();
    engine::Task<> Show_items();  // all that waits in Rewards::que_forUI
    static void Press_item(const std::string& item_type, int item_id, const std::string& item_key,
                           int grade_id);

private:
    void MakeRoom(int cellsToCome);
    void ShowCell(const Reward_record& reward);

    int cells = 0;
};

}  // namespace orvanthal
