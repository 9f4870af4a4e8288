#include "platform/codec/Gzip.h"

#include <zlib.h>

#include <stdexcept>

namespace engine {
namespace {

constexpr int gzipWindow = 15 + 16;  // zlib's way to say: with the gzip wrapper

z_stream streamFor(std::string_view input) {
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
    stream.avail_in = static_cast<uInt>(input.size());
    return stream;
}

}  // namespace

std::string Gzip::Pack(std::string_view content) {
    z_stream stream = streamFor(content);
    if (deflateInit2(&stream, 6, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK) {
        throw std::runtime_error("no memory left for packing");
    }
    std::string packed(deflateBound(&stream, static_cast<uLong>(content.size())), '\0');
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<std::string> Gzip::Unpack(std::string_view packed) {
    if (packed.size() < 2 || packed[0] != '\x1f' || packed[1] != '\x8b') return {};
    z_stream stream = streamFor(packed);
    if (inflateInit2(&stream, gzipWindow) != Z_OK) return {};
    std::string content;
    char part[65536];
    int result = Z_OK;
    while (result == Z_OK && content.size() <= longestText) {
        stream.next_out = reinterpret_cast<Bytef*>(part);
        stream.avail_out = sizeof part;
        result = inflate(&stream, Z_NO_FLUSH);
        content.append(part, sizeof part - stream.avail_out);
    }
    inflateEnd(&stream);
    if (result == Z_DATA_ERROR || content.size() > longestText) return {};
    return content;
}

}  // namespace engine
