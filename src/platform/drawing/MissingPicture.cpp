/*
 * Makes a patch of 8 by 8 opaque magenta pixels when it is first asked for, and again whenever the
 * generation of the texture pages has changed.
 */
#include "platform/drawing/MissingPicture.h"

#include <vector>

namespace engine {

const TexturePages::Patch& MissingPicture::Pixels(float /*pixelsPerUnit*/) const {
    if (generation == TexturePages::Generation()) return patch;
    std::vector<uint8_t> pixels;
    for (int i = 0; i < 8 * 8; ++i) pixels.insert(pixels.end(), {255, 0, 255, 255});
    patch = TexturePages::Add(8, 8, pixels);
    generation = TexturePages::Generation();
    return patch;
}

}  // namespace engine
