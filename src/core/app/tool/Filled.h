#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

namespace orvanthal {

// A text with its placeholders filled in, wherever they stand:
// Filled(json::strUI(text::hoursAndMinutes), {{"{h}", tool::StrN(hours)}, {"{m}", tool::StrN(minutes)}})
std::string Filled(std::string text,
                   std::initializer_list<std::pair<std::string_view, std::string_view>> values);

}  // namespace orvanthal
