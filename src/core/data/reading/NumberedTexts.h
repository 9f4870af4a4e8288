#pragma once

#include <array>
#include <string>

#include "data/reading/Cells.h"
#include "data/reading/MissingKey.h"

namespace orvanthal {

// The texts of columns that are counted: "grade_1" to "grade_6", "reward_0" to "reward_7".
template <int first, int last>
class NumberedTexts {
public:
    void Read(const Cells& cells, const std::string& columnStart) {
        for (int number = first; number <= last; ++number) {
            texts[number - first] = cells.Text(columnStart + std::to_string(number));
        }
    }

    // The text, or nullptr when there is no such column.
    const std::string* Find(int number) const {
        return number < first || number > last ? nullptr : &texts[number - first];
    }
    const std::string& At(int number) const {
        if (const std::string* text = Find(number)) return *text;
        throw MissingKey("numbered cells", number);
    }

    auto begin() const { return texts.begin(); }
    auto end() const { return texts.end(); }

private:
    std::array<std::string, last - first + 1> texts;
};

}  // namespace orvanthal
