#pragma once

#include "platform/drawing/Texture.h"

struct SDL_Texture;

namespace engine {

// A texture of the shared renderer.
class SdlTexture final : public Texture {
public:
    SdlTexture(int width, int height, std::span<const uint8_t> pixels);
    ~SdlTexture() override;
    SdlTexture(const SdlTexture&) = delete;
    SdlTexture& operator=(const SdlTexture&) = delete;

    int Width() const override { return width; }
    int Height() const override { return height; }
    void Write(int x, int y, int partWidth, int partHeight, std::span<const uint8_t> pixels) override;

    SDL_Texture* Handle() const;  // nothing when the renderer is gone

private:
    int width;
    int height;
    int deviceId;
    SDL_Texture* handle;
};

}  // namespace engine
