#pragma once

#include <string>

namespace orvanthal {

// What the slots of the life stone need to level up: four kinds of goods, once a day.
class Lobby_shop_item_6 {
public:
    static constexpr int shopId = 6;

    static std::string desc();
    static int leftToday();
};

}  // namespace orvanthal
