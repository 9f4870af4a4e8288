/*
 * Draws glyph outlines with FreeType into white patches whose alpha is the coverage, and remembers
 * them by key. A key not met before goes through loading, emboldening, widening and rasterising,
 * and its pixels end up in the texture pages. The remembered patches are all dropped as soon as
 * the pages report another generation.
 */
#include "platform/text/Letters.h"

#include <ft2build.h>

#include <unordered_map>
#include <vector>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include "platform/text/FontFace.h"

namespace engine {
namespace {

constexpr float boldness = 0.045f;  // of the em

struct KeyHash {
    size_t operator()(const Letters::Key& key) const {
        size_t hash = std::hash<const void*>()(key.face);
        for (const auto part : {static_cast<size_t>(key.glyph), static_cast<size_t>(key.emSize),
                                static_cast<size_t>(key.outline), static_cast<size_t>(key.isBold)}) {
            hash = hash * 1000003 + part;
        }
        return hash;
    }
};

// Frees a FreeType glyph with its scope. Functions that change a glyph may put another in its place.
struct OwnedGlyph {
    FT_Glyph glyph = nullptr;
    ~OwnedGlyph() {
        if (glyph) FT_Done_Glyph(glyph);
    }
};

void widen(FT_Library library, FT_Glyph& glyph, int quarterPixels) {
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(library, &stroker)) return;
    // FreeType counts 64 units to a pixel, so a quarter is 16: 6 quarters become 96, a radius of
    // 1.5 pixels.
    FT_Stroker_Set(stroker, quarterPixels * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Keeps the outer border alone and frees the old glyph, which is why the glyph comes in by
    // reference.
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    FT_Stroker_Done(stroker);
}

Letters::Letter fromBitmap(const FT_BitmapGlyph bitmap) {
    const auto width = static_cast<int>(bitmap->bitmap.width);
    const auto height = static_cast<int>(bitmap->bitmap.rows);
    if (width == 0 || height == 0) return {};
    std::vector<uint8_t> pixels(static_cast<size_t>(width) * height * 4, 255);
    for (int y = 0; y < height; ++y) {
        const uint8_t* row = bitmap->bitmap.buffer + static_cast<ptrdiff_t>(y) * bitmap->bitmap.pitch;
        for (int x = 0; x < width; ++x) pixels[(static_cast<size_t>(y) * width + x) * 4 + 3] = row[x];
    }
    // `top` counts up from the baseline: with a top of 20 and a height of 25 the lower edge lies
    // at -5.
    const Vec2 corner{static_cast<float>(bitmap->left), static_cast<float>(bitmap->top - height)};
    const Vec2 size{static_cast<float>(width), static_cast<float>(height)};
    return {TexturePages::Add(width, height, pixels), {corner, corner + size}};
}

Letters::Letter make(const Letters::Key& key) {
    FT_Face face = key.face->Outlines();
    // At 72 dpi a point is a pixel, so an emSize of 50 gives 800 units, 12.5 pixels.
    FT_Set_Char_Size(face, key.emSize * 16, 0, 72, 72);
    if (FT_Load_Glyph(face, key.glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    // Has to come before FT_Get_Glyph, which copies the outline out of the face's slot.
    if (key.isBold)
        FT_Outline_Embolden(&face->glyph->outline, static_cast<FT_Pos>(key.emSize * 16 * boldness));
    OwnedGlyph own;
    if (FT_Get_Glyph(face->glyph, &own.glyph)) return {};
    if (key.outline > 0) widen(face->glyph->library, own.glyph, key.outline);
    if (FT_Glyph_To_Bitmap(&own.glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) return {};
    return fromBitmap(reinterpret_cast<FT_BitmapGlyph>(own.glyph));
}

}  // namespace

const Letters::Letter& Letters::Get(const Key& key) {
    static auto& letters = *new std::unordered_map<Key, Letter, KeyHash>;
    static int generation = 0;
    if (generation != TexturePages::Generation()) {
        letters.clear();
        generation = TexturePages::Generation();
    }
    const auto [entry, isNew] = letters.try_emplace(key);
    // Blank and failed letters are kept too, so they aren't tried again until the generation
    // changes.
    if (isNew) entry->second = make(key);
    return entry->second;
}

}  // namespace engine
