#pragma once

#include <string>
#include <string_view>

namespace engine {

// Texts that nobody can guess: ids, tokens, nonces.
class SecureRandom {
public:
    static std::string From(std::string_view signs, int count);
    static std::string Letters(int count);  // letters and digits
    static std::string HexDigits(int count);
};

}  // namespace engine
