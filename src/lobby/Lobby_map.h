#pragma once

namespace orvanthal {

// Chooses the stage.
class Lobby_map {
public:
    static void Hide() {}
    static void SetUI_btns() {}

    static inline bool isShow = false;
};

}  // namespace orvanthal
