#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/navigation/Squares.h"

namespace engine {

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
