#pragma once

#include <cstdint>
#include <string>

#include "app/tool/tool.h"

namespace orvanthal {

// A number as it stands out in a sentence.
inline std::string Highlighted(int64_t number) { return tool::Set_yellow(tool::StrN(number)); }

}  // namespace orvanthal
