#pragma once

#include <string>
#include <string_view>

#include "data/texts/text.h"

namespace orvanthal {

// "Ice" for any key that ends in "_ice": an element stone or its box. Empty for all other keys. Lists of
// materials have a word of their own for fire.
std::string elementWord(std::string_view key, TextId fire = text::elementFire);

}  // namespace orvanthal
