#pragma once

#include <string>

// What the game puts between texts, as the player's language writes it.
namespace orvanthal::separators {

// Between a label and its value: "Time left: 5m", with a blank in front in French, "：" in Chinese and
// Japanese.
const std::string& Colon();
// Between the entries of a list: ", " or "、".
const std::string& Comma();
// What stands behind a word in brackets: " (3 / 3)" or "（3 / 3）".
std::string InBrackets(const std::string& text);

}  // namespace orvanthal::separators
