#pragma once

#include <string>

namespace orvanthal {

// The daily treat: three kinds of goods, once a day.
class Lobby_shop_item_5 {
public:
    static constexpr int shopId = 5;

    static std::string desc();
    static int leftToday();
};

}  // namespace orvanthal
