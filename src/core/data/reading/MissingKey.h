#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace orvanthal {

// A table was asked for a row or a cell that it does not hold. The message names both.
struct MissingKey : std::out_of_range {
    MissingKey(std::string_view table, std::string_view key)
        : std::out_of_range("the table \"" + std::string(table) + "\" has no \"" + std::string(key) + "\"") {}
    MissingKey(std::string_view table, int key) : MissingKey(table, std::to_string(key)) {}
};

}  // namespace orvanthal
