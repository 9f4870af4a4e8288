#include "platform/random/SecureRandom.h"

#include <sys/random.h>

#include <stdexcept>
#include <string_view>

namespace engine {
namespace {

std::string pick(std::string_view from, int count) {
    std::string text;
    while (static_cast<int>(text.size()) < count) {
        unsigned char byte = 0;
        if (getrandom(&byte, 1, 0) != 1) throw std::runtime_error("the system gives no random numbers");
        // Bytes above the last full round would make the first letters likelier.
        if (byte < 256 / from.size() * from.size()) text += from[byte % from.size()];
    }
    return text;
}

}  // namespace

std::string SecureRandom::Letters(int count) {
    return pick("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789", count);
}

std::string SecureRandom::HexDigits(int count) { return pick("0123456789abcdef", count); }

}  // namespace engine
