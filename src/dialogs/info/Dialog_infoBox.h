#pragma once

#include <string>

namespace orvanthal {

// What may be in a box.
class Dialog_infoBox {
public:
    static void Show(const std::string& /*key*/, const std::string& /*from*/) {}
    static void Hide() {}
};

}  // namespace orvanthal
