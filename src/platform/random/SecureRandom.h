#pragma once

#include <string>

namespace engine {

// Texts that nobody can guess: ids, tokens, nonces.
class SecureRandom {
public:
    static std::string Letters(int count);  // letters and digits
    static std::string HexDigits(int count);
};

}  // namespace engine
