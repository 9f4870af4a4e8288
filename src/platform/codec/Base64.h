#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Base64 (RFC 4648) with padding and without line breaks.
class Base64 {
public:
    static std::string Encode(std::string_view bytes);
    static std::optional<std::string> Decode(std::string_view text);  // nothing when it isn't Base64
};

}  // namespace engine
