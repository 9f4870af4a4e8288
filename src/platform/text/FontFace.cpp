#include "platform/text/FontFace.h"

#include <ft2build.h>
#include <hb-ft.h>
#include <hb.h>

#include <stdexcept>
#include FT_FREETYPE_H

namespace engine {
namespace {

FT_Library library() {
    static FT_Library instance = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw std::runtime_error("the font library doesn't start");
        return made;
    }();
    return instance;
}

}  // namespace

FontFace::FontFace(const std::filesystem::path& file, int index) {
    if (FT_New_Face(library(), file.c_str(), index, &face)) {
        throw std::runtime_error("font file " + file.string() + " can't be read");
    }
    hb_face_t* tables = hb_ft_face_create_referenced(face);
    shaper = hb_font_create(tables);
    hb_face_destroy(tables);
}

FontFace::~FontFace() {
    hb_font_destroy(shaper);
    FT_Done_Face(face);
}

bool FontFace::Has(char32_t letter) const { return FT_Get_Char_Index(face, letter) != 0; }

int FontFace::EmSize() const { return face->units_per_EM; }

}  // namespace engine
