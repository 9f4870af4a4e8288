#include "platform/codec/Utf8.h"

#include <unicode/unistr.h>

namespace engine {

std::string Utf8::Mended(std::string_view bytes) {
    std::string text;
    return icu::UnicodeString::fromUTF8(bytes).toUTF8String(text);
}

std::string Utf8::Folded(std::string_view text) {
    std::string folded;
    return icu::UnicodeString::fromUTF8(text).foldCase().toUTF8String(folded);
}

std::string_view Utf8::First(std::string_view text, int letters) {
    for (size_t i = 0; i < text.size(); ++i) {
        const bool beginsLetter = (static_cast<unsigned char>(text[i]) & 0xC0) != 0x80;
        if (beginsLetter && --letters < 0) return text.substr(0, i);
    }
    return text;
}

std::string_view Utf8::FirstUnits(std::string_view text, int units) {
    for (size_t i = 0; i < text.size(); ++i) {
        const auto byte = static_cast<unsigned char>(text[i]);
        if ((byte & 0xC0) != 0x80) units -= byte >= 0xF0 ? 2 : 1;
        if (units < 0) return text.substr(0, i);
    }
    return text;
}

}  // namespace engine
