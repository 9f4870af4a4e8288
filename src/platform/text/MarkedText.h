#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Color.h"

namespace engine {

// A text without its marks, and what the marks say about its parts: <color=#RRGGBB>, <color=red>, <b> and
// <size=20>, each until its closing mark or the end. What isn't one of these is text ("<3"); closing marks
// without an opening one vanish.
struct MarkedText {
    struct Style {
        std::optional<Color> color;
        float size = 0;  // 0: the size of the whole text
        bool isBold = false;

        bool operator==(const Style&) const = default;
    };
    struct Part {
        int begin;  // index of its first letter
        Style style;
    };

    std::u16string letters;
    std::vector<Part> parts;  // in order, the first begins at 0

    static MarkedText Parse(std::string_view text);
    static MarkedText Plain(std::string_view text);
};

}  // namespace engine
