#pragma once

#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Draws the shop's towers of the day anew, for an advert, twice a day.
class Dialog_resetDailyShop {
public:
    static void Show();
    static void Hide();
    static bool isShow() { return tr && tr->IsActive(); }
    static void SetUI();
    static void Get_reward();

private:
    static void Prepare();
    static engine::Task<> Press_reset();
    static void Press_close() { Hide(); }
    static void SetUI_resource();
    static void SetUI_btns();

    static inline engine::Ref<engine::Node> tr;
};

}  // namespace orvanthal
