#include "platform/codec/Sha256.h"

#include <openssl/sha.h>

namespace engine {

std::string Sha256::HexDigits(std::string_view bytes) {
    unsigned char hash[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), hash);
    constexpr std::string_view hex = "0123456789abcdef";
    std::string digits;
    for (const unsigned char byte : hash) digits += {hex[byte / 16], hex[byte % 16]};
    return digits;
}

}  // namespace engine
