#include "platform/text/FontFamily.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <stdexcept>

#include "platform/text/FontFace.h"
#include "platform/text/FontList.h"

namespace engine {

const FontFace& FontFamily::FaceFor(char32_t letter) const {
    const FontFace* first = nullptr;
    for (const std::string& faceName : faceNames) {
        const FontFace* face = FontList::Instance().Face(faceName);
        if (!face) continue;
        if (face->Has(letter)) return *face;
        if (!first) first = face;
    }
    if (!first) throw std::runtime_error("font \"" + name + "\" has no file that can be used");
    return *first;
}

bool FontFamily::Shows(std::string_view text) const {
    const auto length = static_cast<int32_t>(text.size());
    bool hasLetter = false;  // that a mark can stand on
    for (int32_t next = 0; next < length;) {
        UChar32 sign = 0;
        U8_NEXT(text.data(), next, length, sign);
        hasLetter = hasLetter || !(U_GET_GC_MASK(sign) & U_GC_M_MASK);
        if (sign < 0 || !hasLetter || !u_isgraph(sign)) return false;
        if (u_hasBinaryProperty(sign, UCHAR_DEFAULT_IGNORABLE_CODE_POINT)) return false;
        const auto letter = static_cast<char32_t>(sign);
        if (!FaceFor(letter).Has(letter)) return false;
    }
    return true;
}

FontRef Font::Get(std::string_view name, const Asker& asker) { return FontList::Instance().Get(name, asker); }

}  // namespace engine
