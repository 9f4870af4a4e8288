#include "app/tool/compressor.h"

#include <stdexcept>

#include "platform/codec/Base64.h"
#include "platform/codec/Gzip.h"
#include "platform/codec/Utf8.h"

namespace orvanthal {

std::string compressor::CompressString(std::string_view source) {
    return source.empty() ? "" : engine::Base64::Encode(engine::Gzip::Pack(source));
}

std::string compressor::DecompressString(std::string_view compressedText) {
    if (compressedText.empty()) return "";
    const auto packed = engine::Base64::Decode(compressedText);
    if (!packed) throw std::invalid_argument("a packed text is no Base64");
    const auto text = engine::Gzip::Unpack(*packed);
    if (!text) throw std::invalid_argument("a packed text is damaged");
    return engine::Utf8::Mended(*text);
}

}  // namespace orvanthal
