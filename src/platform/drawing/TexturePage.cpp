#include "platform/drawing/TexturePage.h"

#include <algorithm>

namespace engine {

std::vector<TexturePage::Gap>::iterator TexturePage::FindGap(Shelf& shelf, int width) {
    return std::ranges::find_if(shelf.gaps, [width](const Gap& gap) { return gap.width >= width; });
}

// The lowest that is high enough; while there is room for a new one, it may be little higher than needed.
TexturePage::Shelf* TexturePage::FindShelf(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves) {
        const bool fits = shelf.height >= height && FindGap(shelf, width) != shelf.gaps.end();
        if (fits && (!best || shelf.height < best->height)) best = &shelf;
    }
    const int y = shelves.empty() ? 0 : shelves.back().y + shelves.back().height;
    const bool wastesLittle = best && best->height <= height + height / 4 + 4;
    if (wastesLittle || y + height > size) return best;
    return &shelves.emplace_back(Shelf{y, height, {{0, size}}});
}

std::shared_ptr<const TexturePage::Place> TexturePage::Take(int width, int height) {
    Shelf* shelf = FindShelf(width, height);
    if (!shelf) return nullptr;
    const auto gap = FindGap(*shelf, width);
    const int x = gap->x;
    gap->x += width;
    gap->width -= width;
    if (gap->width == 0) shelf->gaps.erase(gap);
    return std::make_shared<Place>(shared_from_this(), shelf - shelves.data(), x, shelf->y, width);
}

void TexturePage::GiveBack(const Place& place) {
    std::vector<Gap>& gaps = shelves[place.shelf].gaps;
    const auto next = std::ranges::upper_bound(gaps, place.x, {}, &Gap::x);
    gaps.insert(next, {place.x, place.width});
    for (size_t i = gaps.size() - 1; i > 0; --i) {
        if (gaps[i - 1].x + gaps[i - 1].width != gaps[i].x) continue;
        gaps[i - 1].width += gaps[i].width;
        gaps.erase(gaps.begin() + static_cast<std::ptrdiff_t>(i));
    }
    const auto isEmpty = [](const Shelf& shelf) {
        return !shelf.gaps.empty() && shelf.gaps[0].width == size;
    };
    while (!shelves.empty() && isEmpty(shelves.back())) shelves.pop_back();
}

}  // namespace engine
