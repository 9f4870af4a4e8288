/*
 * Packs text with Gzip and then Base64, and unpacks it in the reverse order. Empty text stays
 * empty both ways and skips both steps. DecompressString throws std::invalid_argument when either
 * step fails, so its callers need a catch.
 */
#include "app/compressor.h"

#include <stdexcept>

#include "platform/codec/Base64.h"
#include "platform/codec/Gzip.h"

namespace orvanthal {

std::string compressor::CompressString(std::string_view source) {
    return source.empty() ? "" : engine::Base64::Encode(engine::Gzip::Pack(source));
}

std::string compressor::DecompressString(std::string_view compressedText) {
    if (compressedText.empty()) return "";
    const auto packed = engine::Base64::Decode(compressedText);
    if (!packed) throw std::invalid_argument("a packed text is no Base64");
    auto text = engine::Gzip::Unpack(*packed);
    if (!text) throw std::invalid_argument("a packed text is damaged");
    return std::move(*text);
}

}  // namespace orvanthal
