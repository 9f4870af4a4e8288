#pragma once

#include <string>
#include <string_view>

#include "platform/drawing/Picture.h"

namespace orvanthal {

// The picture of a resource for a small place: the one with the thicker outline, where it has one.
inline std::string SmallIcon(std::string_view resourceKey) {
    const std::string icon = "new/icon/resource/" + std::string(resourceKey);
    return engine::Pictures::Has(icon + "_small") ? icon + "_small" : icon;
}

}  // namespace orvanthal
