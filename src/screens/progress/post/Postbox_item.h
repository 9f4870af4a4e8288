#pragma once

#include <string>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "platform/scene/Component.h"
#include "player/store/Record.h"

namespace orvanthal {

// One row of the post box: a gift or a mail with up to three rewards. What it doesn't show isn't given.
class Postbox_item final : public engine::Component {
public:
    struct Letter {
        std::string key, title, content;
        std::string leftTime = {};
        std::vector<Record> items = {};  // "item_id" and "amount"; from 9001 on an id is 9000 + a life tower
        bool isAd = false;
    };

    static void Check(const Letter& letter);  // throws for a reward that could not be given
    void Init(const Letter& checkedLetter);

private:
    void SetUI_rewards();
    void SetUI_buttons();
    void SetUI_item();
    void Press_get() const;

    Letter letter;
    engine::OrderedMap<int> rewards_temp;  // the amounts of the slots, summed by key
};

}  // namespace orvanthal
