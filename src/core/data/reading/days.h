#pragma once

#include <optional>
#include <string_view>

#include "app/tool/DateTime.h"

namespace orvanthal {

// The beginning of a day as tables write it: "2025.3.7", "2025.03.07" or "25.3.7". Nothing for another text.
std::optional<DateTime> readDay(std::string_view text);

}  // namespace orvanthal
