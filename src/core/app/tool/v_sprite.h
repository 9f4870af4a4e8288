#pragma once

#include <string_view>

#include "platform/base/OrderedMap.h"
#include "platform/drawing/Picture.h"

namespace orvanthal {

// The icons of all items, at hand since the tables were read.
class v_sprite {
public:
    static inline engine::OrderedMap<engine::PictureRef> sprites;                    // "icon_part_3"
    static inline engine::OrderedMap<engine::OrderedMap<engine::PictureRef>> icons;  // kind, then id

    // Gathers the icons; the tables of the items must have been read.
    static void Pre();
    // Nothing when the icon isn't one of those that are kept.
    static engine::PictureRef getIcon(std::string_view item_type, std::string_view item_id);
};

}  // namespace orvanthal
