#pragma once

#include <memory>
#include <vector>

#include "platform/drawing/Texture.h"

namespace engine {

// A large texture in which many small pictures and letters lie side by side, on shelves of about their
// height.
class TexturePage : public std::enable_shared_from_this<TexturePage> {
public:
    static constexpr int size = 2048;

    // A rectangle of the page, from its upper-left corner. It is free again when this object is gone.
    struct Place {
        Place(std::shared_ptr<TexturePage> page, size_t shelf, int x, int y, int width)
            : page(std::move(page)), shelf(shelf), x(x), y(y), width(width) {}
        ~Place() { page->GiveBack(*this); }
        Place(const Place&) = delete;

        std::shared_ptr<TexturePage> page;
        size_t shelf;
        int x;
        int y;
        int width;
    };

    // Nothing when there is no room left.
    std::shared_ptr<const Place> Take(int width, int height);

    const std::shared_ptr<Texture> texture =
        Texture::Make(size, size, std::vector<uint8_t>(size_t{size} * size * 4));

private:
    struct Gap {
        int x;
        int width;
    };
    struct Shelf {
        int y;
        int height;
        std::vector<Gap> gaps;  // from left to right
    };

    static std::vector<Gap>::iterator FindGap(Shelf& shelf, int width);
    Shelf* FindShelf(int width, int height);
    void GiveBack(const Place& place);

    std::vector<Shelf> shelves;
};

}  // namespace engine
