#pragma once

#include "platform/scene/Ref.h"

namespace engine {
class Node;
}

namespace orvanthal {

// Fades the screen to black and back, between the title and the lobby.
class Black {
public:
    static void Show();
    static void Hide();

    static inline engine::Ref<engine::Node> tr;
};

}  // namespace orvanthal
