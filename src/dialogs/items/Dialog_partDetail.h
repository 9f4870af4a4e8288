#pragma once

#include <string_view>

namespace orvanthal {

// What there is to know and to do about a part.
class Dialog_partDetail {
public:
    static void Show(int /*uniqueId*/, std::string_view /*from*/) {}
    static void Hide() {}
};

}  // namespace orvanthal
