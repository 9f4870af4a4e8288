#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The gzip container (RFC 1952). Packing the same text always gives the same bytes.
class Gzip {
public:
    static std::string Pack(std::string_view content);
    // The first member of the container; nothing when it isn't one, or holds more than the longest text. A
    // container that was cut gives what is there.
    static std::optional<std::string> Unpack(std::string_view packed);

    // So that a small hostile text can't fill the memory. A save that fits into its document has 8 MB at
    // most, the save history of a player with 5000 items 10.
    static constexpr size_t longestText = 32 << 20;
};

}  // namespace engine
