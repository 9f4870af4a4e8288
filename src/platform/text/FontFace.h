#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// One font file (or one face of a collection): which letters it has, and their outlines.
class FontFace {
public:
    // Throws when the file can't be read.
    FontFace(const std::filesystem::path& file, int index);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    bool Has(char32_t letter) const;
    // Measures in units of the em (see EmSize).
    hb_font_t* Shaper() const { return shaper; }
    int EmSize() const;
    FT_FaceRec_* Outlines() const { return face; }

private:
    FT_FaceRec_* face = nullptr;
    hb_font_t* shaper = nullptr;
};

}  // namespace engine
