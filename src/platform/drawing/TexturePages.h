#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "platform/base/Rect.h"

namespace engine {

class Texture;

// Keeps many small pictures and letters in few large textures, so that a screen full of them is drawn
// in few calls.
class TexturePages {
public:
    // A rectangle of a texture, from 0 to 1 of its size, counted from the upper-left corner. It belongs to
    // whoever holds a copy of `texture`; after the last one the next pictures are written there.
    struct Patch {
        std::shared_ptr<Texture> texture;
        Rect part;
    };

    // Pixels as in Texture::Make. Large ones get a texture of their own.
    static Patch Add(int width, int height, std::span<const uint8_t> pixels);
    // Plain white, for shapes without a picture.
    static const Patch& White();

    // Lets go of empty textures, and of everything when it has grown beyond what a phone can spare (another
    // language, another screen size). Whoever keeps patches asks for them again when the generation has
    // changed.
    static void Trim();
    static void Clear();
    static int Generation();
};

}  // namespace engine
