/*
 * Reads a day from a table text by splitting it at the dots, checking the digits of each part and
 * letting the calendar check the result.
 */
#include "data/reading/days.h"

#include <cctype>

#include "app/tool/tool.h"
#include "data/reading/pieces.h"

namespace orvanthal {
namespace {

bool isNumber(const std::string& text, size_t shortest, size_t longest) {
    for (const char letter : text) {
        // isdigit is undefined for negative values, hence the cast. An empty text passes this loop
        // and fails at the shortest length.
        if (!std::isdigit(static_cast<unsigned char>(letter))) return false;
    }
    return text.size() >= shortest && text.size() <= longest;
}

}  // namespace

std::optional<DateTime> readDay(std::string_view text) {
    const std::vector<std::string> parts = pieces(text, '.');
    // The count comes first, as the parts are indexed after it. Years have two or four digits.
    if (parts.size() != 3 || !isNumber(parts[0], 2, 4) || parts[0].size() == 3) return {};
    if (!isNumber(parts[1], 1, 2) || !isNumber(parts[2], 1, 2)) return {};
    // "25" becomes 2025, while "2025" stays as it is.
    const int year = tool::ToInt(parts[0]) + (parts[0].size() == 2 ? 2000 : 0);
    const auto month = static_cast<unsigned>(tool::ToInt(parts[1]));
    const auto day = static_cast<unsigned>(tool::ToInt(parts[2]));
    const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month),
                                           std::chrono::day(day)};
    // Refuses days that don't exist, such as 2025.2.30.
    if (!date.ok()) return {};
    return std::chrono::sys_days(date);
}

}  // namespace orvanthal
