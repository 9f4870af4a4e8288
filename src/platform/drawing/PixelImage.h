#pragma once

#include <cstdint>
#include <vector>

namespace engine {

// What was drawn, as plain pixels: red, green and blue, a byte each, top row first.
struct PixelImage {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    const uint8_t* At(int x, int y) const { return &pixels[(static_cast<size_t>(y) * width + x) * 3]; }
};

}  // namespace engine
