#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

enum class LineBreak : uint8_t { None, Allowed, Forced };

// Where the lines of a text may end: by ICU's rules for each script, mended where readers would see a word or
// a phrase in pieces.
class LineBreaks {
public:
    // For each letter whether a line may or must begin with it; the last entry stands for the text's end.
    static std::vector<LineBreak> Find(const std::u16string& letters);
};

}  // namespace engine
