#include "platform/random/SecureRandom.h"

#include <sys/random.h>

#include <stdexcept>
#include <string_view>

namespace engine {

std::string SecureRandom::From(std::string_view signs, int count) {
    std::string text;
    while (static_cast<int>(text.size()) < count) {
        unsigned char byte = 0;
        if (getrandom(&byte, 1, 0) != 1) throw std::runtime_error("the system gives no random numbers");
        // Bytes above the last full round would make the first letters likelier.
        if (byte < 256 / signs.size() * signs.size()) text += signs[byte % signs.size()];
    }
    return text;
}

std::string SecureRandom::Letters(int count) {
    return From("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789", count);
}

std::string SecureRandom::HexDigits(int count) { return From("0123456789abcdef", count); }

}  // namespace engine
