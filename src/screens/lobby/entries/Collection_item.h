#pragma once

#include <string>

#include "platform/scene/Component.h"

namespace orvanthal {

// An entry of the collection, with the button for its reward. No screen has one.
class Collection_item final : public engine::Component {
public:
    void Init(int id, const std::string& type);
    void SetUI();

private:
    void SetUI_icon();
    void SetUI_lock();
    void SetUI_reward();
    void Press_reward();

    int item_id = 0;
    std::string item_type;
    std::string reward_type;
    int reward_amount = 0;
};

}  // namespace orvanthal
