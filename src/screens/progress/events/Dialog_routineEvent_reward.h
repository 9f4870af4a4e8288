#pragma once

#include "platform/tasks/Task.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The shop of the festival: offers for its currency, each a few times a round.
class Dialog_routineEvent_reward {
public:
    static void SetUI_items();

private:
    static engine::Node& Make_item(int id);
    static void SetUI_item(engine::Node& row, int id);
    static engine::Task<> Press_buy(int id);

    static inline bool isBuying = false;
};

}  // namespace orvanthal
