#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace orvanthal {

// The two-letter codes under which amounts of resources are stored and logged. They are the field names of
// every player's wallet: a pair never changes.
class Resource_code {
public:
    static std::string Get_code(std::string_view key);           // "" for an unknown key
    static std::string Get_resource_key(std::string_view code);  // "" for an unknown code
    static std::vector<std::string> Get_valuesAll();             // all codes, in their order

    // --- Nothing in the game calls these. ---
    static std::vector<std::string> Get_keysAll();
};

}  // namespace orvanthal
