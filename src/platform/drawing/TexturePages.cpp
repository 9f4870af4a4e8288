#include "platform/drawing/TexturePages.h"

#include <algorithm>
#include <cstring>
#include <vector>

#include "platform/drawing/Texture.h"

namespace engine {
namespace {

constexpr int pageSize = 2048;
constexpr int largestOnPage = 640;
constexpr int64_t mostPixels = 64 * 1024 * 1024;

// A row of patches of about the same height.
struct Shelf {
    int y;
    int height;
    int usedWidth;
};

struct Page {
    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;
    int usedHeight = 0;
};

struct State {
    std::vector<Page> pages;
    TexturePages::Patch white;
    int64_t pixels = 0;
    int generation = 0;
};

State& state() {
    static State& instance = *new State;
    return instance;
}

struct Place {
    Page* page;
    int x;
    int y;
};

bool findPlace(Page& page, int width, int height, Place& place) {
    Shelf* best = nullptr;
    for (Shelf& shelf : page.shelves) {
        const bool fits = shelf.height >= height && shelf.usedWidth + width <= pageSize;
        const bool wastesLittle = shelf.height <= height + height / 4 + 4;
        if (fits && wastesLittle && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (!best) {
        if (page.usedHeight + height > pageSize) return false;
        page.shelves.push_back({page.usedHeight, height, 0});
        page.usedHeight += height;
        best = &page.shelves.back();
    }
    place = {&page, best->usedWidth, best->y};
    best->usedWidth += width;
    return true;
}

Place findPlace(int width, int height) {
    Place place{};
    for (Page& page : state().pages) {
        if (findPlace(page, width, height, place)) return place;
    }
    const std::vector<uint8_t> empty(size_t{pageSize} * pageSize * 4);
    state().pages.push_back({Texture::Make(pageSize, pageSize, empty), {}, 0});
    state().pixels += pageSize * pageSize;
    findPlace(state().pages.back(), width, height, place);
    return place;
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
        state().pixels += int64_t{width} * height;
        return {Texture::Make(width, height, pixels), {{0, 0}, {1, 1}}};
    }
    const Place place = findPlace(width + 2, height + 2);
    place.page->texture->Write(place.x, place.y, width + 2, height + 2, withRim(width, height, pixels));
    const Vec2 corner = {static_cast<float>(place.x + 1), static_cast<float>(place.y + 1)};
    const Vec2 size = {static_cast<float>(width), static_cast<float>(height)};
    return {place.page->texture, {corner / pageSize, (corner + size) / pageSize}};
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
    if (state().pixels > mostPixels) Clear();
}

void TexturePages::Clear() {
    state().pages.clear();
    state().white = {};
    state().pixels = 0;
    ++state().generation;
}

int TexturePages::Generation() { return state().generation; }

}  // namespace engine
