#include "platform/text/FontFamily.h"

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

FontRef Font::Get(std::string_view name, const Asker& asker) { return FontList::Instance().Get(name, asker); }

}  // namespace engine
