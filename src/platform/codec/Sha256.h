#pragma once

#include <string>
#include <string_view>

namespace engine {

// The hash SHA-256 (FIPS 180-4).
class Sha256 {
public:
    static std::string HexDigits(std::string_view bytes);  // 64, in lower case
};

}  // namespace engine
