#pragma once

#include <string>
#include <string_view>

namespace engine {

// A word without the capital that it begins with, in any script: "Đá" is "đá". Abbreviations like "HP" stay.
std::string SmallInitial(std::string_view word);

}  // namespace engine
