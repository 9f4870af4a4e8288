#pragma once

#include <string>
#include <string_view>

namespace engine {
class Node;
}

namespace orvanthal {

// Draws an item into a copy of the template "items/cell": its icon, and frame and light in its grade's
// colour. Categories are those of userData::data_myItems.
class ItemCell {
public:
    // An owned item, with the tick "equip" when it is in use. Any other unique id draws an empty slot.
    static void Show(engine::Node& cell, std::string_view category, int uniqueId, bool isEquipped = false);
    // An item by its id in the table, owned or not.
    static void ShowKind(engine::Node& cell, std::string_view category, int itemId, int gradeId);
    static void ShowEmpty(engine::Node& cell);
    // The name of its picture.
    static std::string Icon(std::string_view category, int itemId);
};

}  // namespace orvanthal
