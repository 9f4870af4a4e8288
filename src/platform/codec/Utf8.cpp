#include "platform/codec/Utf8.h"

#include <unicode/unistr.h>

namespace engine {

std::string Utf8::Mended(std::string_view bytes) {
    std::string text;
    return icu::UnicodeString::fromUTF8(bytes).toUTF8String(text);
}

}  // namespace engine
