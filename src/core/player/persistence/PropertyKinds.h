#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "platform/json/Json.h"
#include "player/store/Record.h"

namespace orvanthal {

// Reads stored records. What kind of value a property has is told by its name, not by the way it was written:
// "7" and 7 are the same. A name that no rule knows is a fraction, and a number that is none reads as 0.
struct PropertyKinds {
    enum class Kind { Whole, Fraction, Text, Flag };
    struct Rule {
        Kind kind;
        std::vector<std::string_view> words;
    };

    Kind Of(std::string_view property) const;
    // Both throw when the JSON has another shape, or a flag is neither true nor false.
    Record Read(const engine::Json& properties) const;
    engine::OrderedMap<engine::IdMap<Record>> ReadItems(const std::string& json) const;  // by category and id

    std::vector<Rule> names;
    std::vector<Rule> partsOfNames;  // asked after the whole names; the first that fits counts
};

}  // namespace orvanthal
