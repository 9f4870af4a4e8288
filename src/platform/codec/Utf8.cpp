#include "platform/codec/Utf8.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

namespace engine {
namespace {

bool hasCapitals(UChar32 letter) { return u_hasBinaryProperty(letter, UCHAR_CASED) != 0; }

// Whether a word may end before this unit, and the next one begin.
bool isBorder(const icu::UnicodeString& text, int32_t at) {
    if (at == 0 || at == text.length()) return true;
    const UChar32 before = text.char32At(at - 1), after = text.char32At(at);
    return !hasCapitals(before) || !hasCapitals(after) || (u_islower(before) != 0 && u_isupper(after) != 0);
}

// Letter by letter, so that each keeps its place.
icu::UnicodeString inSmallLetters(const icu::UnicodeString& text) {
    icu::UnicodeString small;
    for (int32_t i = 0; i < text.length(); i = text.moveIndex32(i, 1))
        small.append(u_tolower(text.char32At(i)));
    return small;
}

}  // namespace

std::string Utf8::Mended(std::string_view bytes) {
    std::string text;
    return icu::UnicodeString::fromUTF8(bytes).toUTF8String(text);
}

std::string Utf8::Folded(std::string_view text) {
    std::string folded;
    return icu::UnicodeString::fromUTF8(text).foldCase().toUTF8String(folded);
}

bool Utf8::HoldsWord(std::string_view text, std::string_view word) {
    const icu::UnicodeString whole = icu::UnicodeString::fromUTF8(text);
    const icu::UnicodeString small = inSmallLetters(whole),
                             sought = inSmallLetters(icu::UnicodeString::fromUTF8(word));
    if (sought.isEmpty()) return false;
    for (int32_t at = small.indexOf(sought); at >= 0; at = small.indexOf(sought, at + 1)) {
        if (isBorder(whole, at) || isBorder(whole, at + sought.length())) return true;
    }
    return false;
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
