#include "platform/drawing/DrawnPicture.h"

#include <SDL_image.h>

#include <cmath>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <pugixml.hpp>
#include <stdexcept>

#include "platform/drawing/Resolution.h"

namespace engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Surface own(SDL_Surface* surface) {
    if (!surface) throw std::runtime_error(IMG_GetError());
    return {surface, SDL_FreeSurface};
}

Surface drawVector(const std::filesystem::path& file, Vec2 size) {
    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> in(SDL_RWFromFile(file.c_str(), "rb"),
                                                                SDL_RWclose);
    if (!in) throw std::runtime_error(SDL_GetError());
    const int width = std::max(1, static_cast<int>(std::ceil(size.x)));
    const int height = std::max(1, static_cast<int>(std::ceil(size.y)));
    return own(IMG_LoadSizedSVG_RW(in.get(), width, height));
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
    : name(std::move(name)), file(std::move(file)), isVector(this->file.extension() == ".svg") {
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
    std::sscanf(svg.attribute("data-slice").value(), "%f %f %f %f", &borders.left, &borders.top,
                &borders.right, &borders.bottom);
}

const TexturePages::Patch& DrawnPicture::Pixels(float pixelsPerUnit) const {
    if (generation != TexturePages::Generation()) {
        patches.clear();
        generation = TexturePages::Generation();
    }
    const int step = isVector ? Resolution::Step(pixelsPerUnit) : 0;
    const auto [entry, isNew] = patches.try_emplace(step);
    if (isNew) entry->second = Make(Resolution::PixelsPerUnit(step));
    return entry->second;
}

TexturePages::Patch DrawnPicture::Make(float pixelsPerUnit) const {
    Surface drawn = isVector ? drawVector(file, size * pixelsPerUnit) : own(IMG_Load(file.c_str()));
    if (drawn->format->format != SDL_PIXELFORMAT_RGBA32) {
        drawn = own(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0));
    }
    const auto* pixels = static_cast<const uint8_t*>(drawn->pixels);
    return TexturePages::Add(drawn->w, drawn->h, {pixels, static_cast<size_t>(drawn->w) * drawn->h * 4});
}

}  // namespace engine
