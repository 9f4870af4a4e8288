#pragma once

#include <string>
#include <string_view>

#include "platform/scene/Component.h"

namespace orvanthal {

// A plain row for a quest: a title and a description. No screen has one.
class Item_quest final : public engine::Component {
public:
    void Init(std::string_view sId);
    void SelfDestroy();
    // Colours "<words>", or else puts the node's name in the place of each "{#…}".
    std::string getStr(const std::string& str) const;

    int id = 0;

private:
    void SetUI_label();
};

}  // namespace orvanthal
