#pragma once

#include <array>
#include <string>
#include <string_view>

namespace orvanthal {

// The stats of towers, parts, artifacts and magic stones in words.
class tool_stat {
public:
    // The stats of a tower, in the order in which screens list them.
    static const std::array<std::string_view, 21> keys_all;

    // The name of a stat, a grade ("rare") or an element ("fire") in the player's language; empty for
    // a key without one.
    static std::string name_byKey(std::string_view stat_key);
    // The same in front of "+30%". That is a share of what the tower has: 8% become 10.4%, not 38%.
    static std::string bonus_byKey(std::string_view stat_key);
    // What a stat does. Where it speaks of an amount, "##" stands for it.
    static std::string desc_byKey(std::string_view stat_key);
};

}  // namespace orvanthal
