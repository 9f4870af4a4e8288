#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/base/Vec2.h"

namespace engine {

// A region of the world in squares of one unit, each with the number of its area. Only
// this folder sees it.
struct Squares {
    static constexpr uint8_t hole = 0;

    Vec2 origin;  // the lower-left corner of the first square
    int width = 0;
    int height = 0;
    std::vector<uint8_t> areas;

    uint8_t At(int x, int y) const {
        return x < 0 || y < 0 || x >= width || y >= height ? hole : areas[static_cast<size_t>(y * width + x)];
    }
    // Gives the squares whose middle lies in a shape a new area.
    void Paint(std::span<const Vec2> shape, uint8_t area);
};

}  // namespace engine
