#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Rect.h"

namespace engine {

// A region of the world in squares of one unit, each with the number of its area.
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

// The ground of a map file, as Navigation describes it. Only this folder sees it.
class Ground {
public:
    // Nothing for a file that is missing or broken, which is logged.
    static std::optional<Ground> Read(std::string_view name);

    const Squares& GetSquares() const { return squares; }
    const std::string& AreaName(uint8_t area) const { return areaNames[area]; }

private:
    uint8_t NumberOf(const std::string& areaName);

    Squares squares;
    std::vector<std::string> areaNames{"hole"};
};

}  // namespace engine
