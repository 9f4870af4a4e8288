/*
 * Wraps a texture of the SDL renderer with four bytes for each pixel. It remembers the id of the
 * device it was made on; once that differs, Handle gives nothing, so writing and destroying do
 * nothing. SDL frees a renderer's textures together with the renderer.
 */
#include "platform/drawing/SdlTexture.h"

#include <SDL.h>

#include <stdexcept>
#include <string>

#include "platform/drawing/GraphicsDevice.h"

namespace engine {

SdlTexture::SdlTexture(int width, int height, std::span<const uint8_t> pixels)
    : width(width), height(height) {
    SDL_Renderer& renderer = GraphicsDevice::Renderer();
    deviceId = GraphicsDevice::Id();
    handle = SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!handle) throw std::runtime_error(std::string("no room for a texture: ") + SDL_GetError());
    SDL_SetTextureScaleMode(handle, SDL_ScaleModeLinear);
    SDL_SetTextureBlendMode(handle, SDL_BLENDMODE_BLEND);
    Write(0, 0, width, height, pixels);
}

SdlTexture::~SdlTexture() {
    if (SDL_Texture* living = Handle()) SDL_DestroyTexture(living);
}

void SdlTexture::Write(int x, int y, int partWidth, int partHeight, std::span<const uint8_t> pixels) {
    const SDL_Rect part{x, y, partWidth, partHeight};
    // The last argument is the length of a row in bytes: the rows must follow each other without
    // gaps.
    if (SDL_Texture* living = Handle()) SDL_UpdateTexture(living, &part, pixels.data(), partWidth * 4);
}

SDL_Texture* SdlTexture::Handle() const { return deviceId == GraphicsDevice::Id() ? handle : nullptr; }

std::shared_ptr<Texture> Texture::Make(int width, int height, std::span<const uint8_t> pixels) {
    return std::make_shared<SdlTexture>(width, height, pixels);
}

}  // namespace engine
