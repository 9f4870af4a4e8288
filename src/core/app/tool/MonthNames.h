#pragma once

#include <string_view>

namespace orvanthal {

// The months in the languages that write them out, in the form that follows a day: "5 марта".
class MonthNames {
public:
    // month: 1 to 12. English for a language code that has no row of its own.
    static std::string_view Get(std::string_view language, int month);
};

}  // namespace orvanthal
