#pragma once

#include <string>

namespace orvanthal {

// What an item is.
class Dialog_infoItem {
public:
    static void Show(const std::string& /*item_type*/, int /*id*/, int /*grade_id*/) {}
    static void Hide() {}
};

}  // namespace orvanthal
