#include "platform/base/Color.h"

#include <charconv>

namespace engine {

std::optional<Color> Color::FromHex(std::string_view text) {
    if (text.empty() || text[0] != '#' || (text.size() != 7 && text.size() != 9)) return {};
    float channels[4] = {0, 0, 0, 1};
    for (size_t i = 0; i < (text.size() - 1) / 2; ++i) {
        const char* digits = text.data() + 1 + i * 2;
        unsigned value = 0;
        if (std::from_chars(digits, digits + 2, value, 16).ptr != digits + 2) return {};
        channels[i] = static_cast<float>(value) / 255.0f;
    }
    return Color{channels[0], channels[1], channels[2], channels[3]};
}

}  // namespace engine
