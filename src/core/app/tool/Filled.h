#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

namespace orvanthal {

using Fillings = std::initializer_list<std::pair<std::string_view, std::string_view>>;

// A text with its placeholders filled in, wherever they stand:
// Filled(json::strUI(text::hoursAndMinutes), {{"{h}", tool::StrN(hours)}, {"{m}", tool::StrN(minutes)}})
std::string Filled(std::string text, Fillings values);

// The same for words that are labels elsewhere. In the middle of a sentence they lose the capital that they
// begin with, as in "Not enough gems", except in German.
std::string FilledWithWords(std::string text, Fillings words);

}  // namespace orvanthal
