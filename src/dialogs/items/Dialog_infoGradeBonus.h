#pragma once

#include <string_view>

namespace orvanthal {

// What the grades of an item add.
class Dialog_infoGradeBonus {
public:
    static void Show(std::string_view /*item_type*/, int /*uniqueId*/, int /*grade_id*/) {}
    static void Hide() {}
};

}  // namespace orvanthal
