#pragma once

#include <string>

namespace orvanthal {

// The list of the quest window.
class Quest_items {
public:
    static void SetUI_items(const std::string& tab);
    static void Clear_items();
    static void ScrollToStart();
};

}  // namespace orvanthal
