#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace orvanthal {

// The pieces of a text between separators. Empty ones count: an empty text is one empty piece.
inline std::vector<std::string> pieces(std::string_view text, char separator) {
    std::vector<std::string> found;
    while (true) {
        const size_t end = text.find(separator);
        found.emplace_back(text.substr(0, end));
        if (end == std::string_view::npos) return found;
        text.remove_prefix(end + 1);
    }
}

}  // namespace orvanthal
