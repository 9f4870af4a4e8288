#pragma once

#include <string>
#include <string_view>

namespace orvanthal {

// Packs a long text into a short printable one (UTF-8, gzip, Base64) and back: save games, preferences,
// the build's flag file and event logs are kept in this form. Safe from every thread.
class compressor {
public:
    static std::string CompressString(std::string_view source);
    // Throws std::invalid_argument for a text that is no packed text.
    static std::string DecompressString(std::string_view compressedText);
};

}  // namespace orvanthal
