#pragma once

#include <string>

namespace orvanthal {

// What a material is for.
class Dialog_infoMaterial {
public:
    static void Show(const std::string& /*key*/) {}
    static void Hide() {}
};

}  // namespace orvanthal
