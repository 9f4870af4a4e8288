#pragma once

#include <cstdint>

#include "platform/base/Rect.h"
#include "platform/drawing/TexturePages.h"

namespace engine {

class FontFace;

// The pixels of letter shapes, each made once at every size that is in use.
class Letters {
public:
    struct Key {
        const FontFace* face;
        uint32_t glyph;
        int emSize;   // in quarters of a pixel
        int outline;  // how far the shape is widened on every side, in quarters of a pixel
        bool isBold;

        bool operator==(const Key&) const = default;
    };
    struct Letter {
        TexturePages::Patch patch;  // without a texture for blanks
        Rect area;                  // in pixels around the pen's place on the baseline, y up
    };

    // Valid until the generation of the texture pages changes.
    static const Letter& Get(const Key& key);
};

}  // namespace engine
