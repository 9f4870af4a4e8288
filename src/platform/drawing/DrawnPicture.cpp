#include "platform/drawing/DrawnPicture.h"

#include <SDL_image.h>

#include <cmath>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <limits>
#include <pugixml.hpp>
#include <stdexcept>

#include "platform/drawing/PictureBudget.h"
#include "platform/drawing/Resolution.h"
#include "platform/tasks/WorkQueue.h"

namespace engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Surface own(SDL_Surface* surface) {
    if (!surface) throw std::runtime_error(IMG_GetError());
    return {surface, SDL_FreeSurface};
}

// Side of the small picture that stands in for a large one.
constexpr float coarseSide = 200;

Surface drawVector(const std::filesystem::path& file, Vec2 size) {
    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> in(SDL_RWFromFile(file.c_str(), "rb"),
                                                                SDL_RWclose);
    if (!in) throw std::runtime_error(SDL_GetError());
    const int width = std::max(1, static_cast<int>(std::ceil(size.x)));
    const int height = std::max(1, static_cast<int>(std::ceil(size.y)));
    return own(IMG_LoadSizedSVG_RW(in.get(), width, height));
}

Surface draw(const std::filesystem::path& file, Vec2 size) {
    Surface drawn = file.extension() == ".svg" ? drawVector(file, size) : own(IMG_Load(file.c_str()));
    if (drawn->format->format == SDL_PIXELFORMAT_RGBA32) return drawn;
    return own(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0));
}

TexturePages::Patch toPatch(const SDL_Surface& drawn) {
    const auto* pixels = static_cast<const uint8_t*>(drawn.pixels);
    return TexturePages::Add(drawn.w, drawn.h, {pixels, static_cast<size_t>(drawn.w) * drawn.h * 4});
}

// The attributes of the outermost element, without reading the drawing itself.
pugi::xml_document readRoot(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    std::string head(4096, '\0');
    in.read(head.data(), static_cast<std::streamsize>(head.size()));
    head.resize(static_cast<size_t>(in.gcount()));
    const size_t begin = head.find("<svg");
    const size_t end = head.find('>', begin);
    if (begin == std::string::npos || end == std::string::npos) throw std::runtime_error("no <svg> element");
    std::string element = head.substr(begin, end - begin);
    if (element.back() != '/') element += '/';
    pugi::xml_document document;
    if (const auto result = document.load_string((element + '>').c_str()); !result) {
        throw std::runtime_error(result.description());
    }
    return document;
}

}  // namespace

DrawnPicture::DrawnPicture(std::string name, std::filesystem::path file)
    : Picture(std::move(name)), file(std::move(file)), isVector(this->file.extension() == ".svg") {
    ReadHead();
    if (!(size.x > 0 && size.y > 0)) throw std::runtime_error("it has no size");
}

void DrawnPicture::ReadHead() {
    if (!isVector) {
        const Surface surface = own(IMG_Load(file.c_str()));
        size = {static_cast<float>(surface->w), static_cast<float>(surface->h)};
        return;
    }
    const pugi::xml_document document = readRoot(file);
    const pugi::xml_node svg = document.document_element();
    size = {svg.attribute("width").as_float(), svg.attribute("height").as_float()};
    if (size.x <= 0 || size.y <= 0) {
        float left = 0;
        float top = 0;
        std::sscanf(svg.attribute("viewBox").value(), "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &left, &top, &size.x,
                    &size.y);
    }
    isEdgeless = svg.attribute("data-edgeless").as_bool();
    std::sscanf(svg.attribute("data-slice").value(), "%f %f %f %f", &borders.left, &borders.top,
                &borders.right, &borders.bottom);
}

const TexturePages::Patch& DrawnPicture::Pixels(float pixelsPerUnit) const {
    if (generation != TexturePages::Generation()) {
        patches.clear();
        generation = TexturePages::Generation();
        lastPatch = nullptr;
    }
    if (lastPatch && pixelsPerUnit > coarsest && pixelsPerUnit <= finest) return *lastPatch;
    // What shrinks away passes through all sizes, and nobody makes anything out on the last of them.
    constexpr float smallestSide = 8;
    pixelsPerUnit = std::max(pixelsPerUnit, smallestSide / std::max(size.x, size.y));
    const bool isAnySizeRight = !isVector || isEdgeless;
    const int step = isAnySizeRight ? 0 : Resolution::Step(pixelsPerUnit);
    // One that is a step too fine looks the same: an effect that grows needs half as many.
    auto known = patches.lower_bound(step);
    if (known != patches.end() && known->first > step + 1) known = patches.end();
    if (known != patches.end() && known->second.texture) {
        coarsest = isAnySizeRight ? 0 : Resolution::Finest(step - 1);
        finest = isAnySizeRight ? std::numeric_limits<float>::max() : Resolution::Finest(step);
        return *(lastPatch = &known->second);
    }

    const float scale = Resolution::PixelsPerUnit(step);
    const float pixels = size.x * size.y * scale * scale;
    if (PictureBudget::Take(pixels)) return patches[step] = Make(step);
    if (known == patches.end() && PictureBudget::IsTooLarge(pixels)) MakeLater(step).Detach();
    return StandIn();
}

// The sharpest one that there is; for a large picture a small one is made at once.
const TexturePages::Patch& DrawnPicture::StandIn() const {
    static const TexturePages::Patch& nothing = *new TexturePages::Patch;
    for (auto patch = patches.rbegin(); patch != patches.rend(); ++patch) {
        if (patch->second.texture) return patch->second;
    }
    const int step = Resolution::Step(coarseSide / std::max(size.x, size.y));
    return patches.empty() ? nothing : patches[step] = Make(step);
}

TexturePages::Patch DrawnPicture::Make(int step) const {
    return toPatch(*draw(file, size * Resolution::PixelsPerUnit(step)));
}

Task<> DrawnPicture::MakeLater(int step) const {
    static WorkQueue queue(2);
    const auto self = shared_from_this();  // it may be forgotten meanwhile
    patches[step] = {};
    const int startedIn = generation;
    const auto work = [from = file, pixels = size * Resolution::PixelsPerUnit(step)] {
        return draw(from, pixels);
    };
    const Surface drawn = co_await queue.Run(work);
    if (startedIn == TexturePages::Generation()) patches[step] = toPatch(*drawn);
}

}  // namespace engine
