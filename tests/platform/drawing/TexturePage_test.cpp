#include "platform/drawing/TexturePage.h"

#include <gtest/gtest.h>

#include <random>

using namespace engine;

namespace {

struct Placed {
    std::shared_ptr<const TexturePage::Place> place;
    int height;
};

bool overlap(const Placed& a, const Placed& b) {
    return a.place->x < b.place->x + b.place->width && b.place->x < a.place->x + a.place->width &&
           a.place->y < b.place->y + b.height && b.place->y < a.place->y + a.height;
}

}  // namespace

TEST(TexturePage, GivesEachPictureAPlaceOfItsOwnAndTakesItBack) {
    const auto page = std::make_shared<TexturePage>();
    std::mt19937 chance(1);
    const auto sideUpTo = [&](int most) { return static_cast<int>(chance() % most) + 1; };
    std::vector<Placed> pictures;
    int refused = 0;
    for (int step = 0; step < 5000; ++step) {
        if (!pictures.empty() && sideUpTo(5) <= 2) {
            std::swap(pictures[chance() % pictures.size()], pictures.back());
            pictures.pop_back();
            continue;
        }
        const int width = sideUpTo(300);
        const int height = sideUpTo(300);
        const Placed added{page->Take(width, height), height};
        if (!added.place) {
            ++refused;
            continue;
        }
        for (const Placed& other : pictures) ASSERT_FALSE(overlap(added, other)) << "in step " << step;
        ASSERT_LE(added.place->x + width, TexturePage::size);
        ASSERT_LE(added.place->y + height, TexturePage::size);
        pictures.push_back(added);
    }
    EXPECT_GT(refused, 0) << "the page was never full";
    pictures.clear();
    EXPECT_TRUE(page->Take(TexturePage::size, TexturePage::size));
}
