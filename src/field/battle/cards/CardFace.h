#pragma once

#include <string>
#include <string_view>

#include "battle/cards/Card.h"

namespace engine {
class Node;
}

namespace orvanthal {

// Draws a card on an item of the hand, the draft or the upgrade panel. They all have the same parts.
class CardFace {
public:
    // Name, picture, price and, for a tower, its grade.
    static void Show(engine::Node& item, const Card& card);
    static void Show_count(engine::Node& item, int count);  // a badge from two on
    static void Show_able(engine::Node& item, int price);   // greyed while the tower points don't reach

    static int Price(const Card& card);
    static std::string Icon(const Card& card);
    static std::string UpgradeName(int towerId, int slot);  // with its amount
    // "7", or "7_right": how the pictures and templates of a turned tower are named.
    static std::string Facing(int towerId, std::string_view dir);
};

}  // namespace orvanthal
