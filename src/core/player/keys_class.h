#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace orvanthal {

// Lists of keys that belong together, in their fixed order.
class keys_class {
public:
    using List = std::vector<std::string>;

    static inline const List grades{"common", "rare",   "unique", "epic",
                                    "legend", "mythic", "supreme"};  // the place is the grade id
    static inline const List itemTypes{"unit", "totem", "part"};
    static inline const List boxTypes{"box_item",   "box_unit",     "box_part",  "box_totem",
                                      "box_powder", "box_material", "box_stone", "box_gem"};
    static inline const List powderTypes{"powder_bone", "powder_wood", "powder_metal", "powder_stone_spirit",
                                         "powder_stone_unique"};
    static inline const List materialTypes{"bone", "wood", "metal", "stone_spirit", "stone_unique"};
    static inline const List stoneTypes{"stone_spirit", "stone_unique"};
    // Of elements and magic stones; the place is the slot of the life stone that takes them.
    static constexpr std::array<std::string_view, 6> attributeTypes{"fire",   "ice",   "air",
                                                                    "nature", "light", "spirit"};
};

}  // namespace orvanthal
