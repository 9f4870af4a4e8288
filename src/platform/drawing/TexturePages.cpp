#include "platform/drawing/TexturePages.h"

#include <algorithm>
#include <cstring>
#include <vector>

#include "platform/drawing/TexturePage.h"

namespace engine {
namespace {

constexpr int largestOnPage = 300;
constexpr int64_t mostPixels = 64 * 1024 * 1024;

struct State {
    std::vector<std::shared_ptr<TexturePage>> pages;
    std::vector<std::weak_ptr<Texture>> large;  // those with a texture of their own
    TexturePages::Patch white;
    int generation = 0;
};

State& state() {
    static State& instance = *new State;
    return instance;
}

std::shared_ptr<const TexturePage::Place> takePlace(int width, int height) {
    for (const auto& page : state().pages) {
        if (auto place = page->Take(width, height)) return place;
    }
    return state().pages.emplace_back(std::make_shared<TexturePage>())->Take(width, height);
}

int64_t pixelsInUse() {
    int64_t pixels = std::ssize(state().pages) * TexturePage::size * TexturePage::size;
    std::erase_if(state().large, [](const auto& texture) { return texture.expired(); });
    for (const auto& texture : state().large) {
        const auto living = texture.lock();
        pixels += int64_t{living->Width()} * living->Height();
    }
    return pixels;
}

// The same pixels with the outermost ones repeated once around them: smooth scaling reads beyond the edge.
std::vector<uint8_t> withRim(int width, int height, std::span<const uint8_t> pixels) {
    const int rimmedWidth = width + 2;
    std::vector<uint8_t> rimmed(static_cast<size_t>(rimmedWidth) * (height + 2) * 4);
    for (int y = 0; y < height + 2; ++y) {
        const uint8_t* from =
            pixels.data() + static_cast<size_t>(std::clamp(y - 1, 0, height - 1)) * width * 4;
        uint8_t* to = rimmed.data() + static_cast<size_t>(y) * rimmedWidth * 4;
        std::memcpy(to, from, 4);
        std::memcpy(to + 4, from, static_cast<size_t>(width) * 4);
        std::memcpy(to + 4 + static_cast<size_t>(width) * 4, from + static_cast<size_t>(width - 1) * 4, 4);
    }
    return rimmed;
}

}  // namespace

TexturePages::Patch TexturePages::Add(int width, int height, std::span<const uint8_t> pixels) {
    if (width > largestOnPage || height > largestOnPage) {
        auto texture = Texture::Make(width, height, pixels);
        state().large.push_back(texture);
        return {std::move(texture), {{0, 0}, {1, 1}}};
    }
    const auto place = takePlace(width + 2, height + 2);
    Texture& texture = *place->page->texture;
    texture.Write(place->x, place->y, width + 2, height + 2, withRim(width, height, pixels));
    const Vec2 corner = {static_cast<float>(place->x + 1), static_cast<float>(place->y + 1)};
    const Vec2 size = {static_cast<float>(width), static_cast<float>(height)};
    // Whoever holds the texture holds the place.
    return {{place, &texture}, {corner / TexturePage::size, (corner + size) / TexturePage::size}};
}

const TexturePages::Patch& TexturePages::White() {
    Patch& white = state().white;
    if (!white.texture) {
        const std::vector<uint8_t> pixels(4 * 4 * 4, 255);
        white = Add(4, 4, pixels);
        const Vec2 center = white.part.Center();
        white.part = {center, center};
    }
    return white;
}

void TexturePages::Trim() {
    std::erase_if(state().pages, [](const auto& page) { return page.use_count() == 1; });
    if (pixelsInUse() > mostPixels) Clear();
}

void TexturePages::Clear() {
    state().pages.clear();
    state().large.clear();
    state().white = {};
    ++state().generation;
}

int TexturePages::Generation() { return state().generation; }

}  // namespace engine
