#pragma once

#include <optional>
#include <string_view>

namespace engine {

// A colour with its channels from 0 to 1. Tints may go above 1: they brighten a picture.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    // Reads "#RRGGBB" or "#RRGGBBAA"; nothing for any other text.
    static std::optional<Color> FromHex(std::string_view text);
};

}  // namespace engine
