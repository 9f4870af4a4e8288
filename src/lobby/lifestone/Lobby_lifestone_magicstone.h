#pragma once

#include <array>

namespace orvanthal {

// The magic stones tab of the life stone.
class Lobby_lifestone_magicstone {
public:
    static constexpr std::array slot_attributeTypes{"fire", "ice", "air", "nature", "light", "spirit"};

    static void SetUI_items() {}
    static void SetUI_count() {}
};

}  // namespace orvanthal
