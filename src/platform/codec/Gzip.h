#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The gzip container (RFC 1952). Packing the same text always gives the same bytes.
class Gzip {
public:
    static std::string Pack(std::string_view content);
    // The first member of the container; nothing when it isn't one. A container that was cut gives what is
    // there. Stops at the limit, so that a small hostile file can't fill the memory.
    static std::optional<std::string> Unpack(std::string_view packed, size_t limit = 256u << 20);
};

}  // namespace engine
