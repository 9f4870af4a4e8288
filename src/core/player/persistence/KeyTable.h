#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <unordered_map>

namespace orvanthal {

// Words, and what stands in their place: the long names of the player's data and the two letters that they
// have in a save blob.
class KeyTable {
public:
    using Words = std::unordered_map<std::string_view, std::string_view>;

    KeyTable(std::initializer_list<Words::value_type> pairs) : words(pairs) {}

    KeyTable Reversed() const;
    // Replaces each word of the table that stands between quotes, be it a name or a value.
    std::string Apply(std::string_view json) const;

private:
    Words words;
};

}  // namespace orvanthal
