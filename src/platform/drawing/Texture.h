#pragma once

#include <cstdint>
#include <memory>
#include <span>

namespace engine {

// Pixels that the graphics device can draw from: red, green, blue, alpha, a byte each, top row first.
class Texture {
public:
    static std::shared_ptr<Texture> Make(int width, int height, std::span<const uint8_t> pixels);
    virtual ~Texture() = default;

    virtual int Width() const = 0;
    virtual int Height() const = 0;
    // Replaces a part, for pages that grow (letters).
    virtual void Write(int x, int y, int width, int height, std::span<const uint8_t> pixels) = 0;
};

}  // namespace engine
