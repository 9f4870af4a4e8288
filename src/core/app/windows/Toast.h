#pragma once

#include <string>
#include <string_view>

#include "platform/scene/Ref.h"

namespace engine {
class Node;
}

namespace orvanthal {

// A short message that comes and goes by itself, in one of two colours: "positive" or "negative". A tap on it
// takes it away, and does nothing else. None shows on the title, nor in a battle outside the card draft.
class Toast {
public:
    static bool CanShow();
    static void Show(const std::string& str, std::string_view type);
    static void Hide();

    static inline engine::Ref<engine::Node> ob;  // the toast on screen
};

}  // namespace orvanthal
