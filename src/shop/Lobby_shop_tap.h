#pragma once

namespace orvanthal {

// The tabs of the shop and their goods.
class Lobby_shop_tap {
public:
    static void SetUI() {}

    // The towers on offer, by grade.
    static inline int selected_unit_rare = -1;
    static inline int selected_unit_unique = -1;
    static inline int selected_unit_epic = -1;
    static inline int selected_unit_legend = -1;
};

}  // namespace orvanthal
