/*
 * Small helpers for texts: tests for empty ones, removal of spaces and numbers as strings.
 */
#include <algorithm>

#include "app/tool/tool.h"

namespace orvanthal {

bool tool::isNullString(std::string_view str) { return str.empty(); }
bool tool::isValidString(std::string_view str) { return !str.empty(); }

std::string tool::RemoveSpace(std::string_view source) {
    std::string text(source);
    // Only the plain space goes; tabs and line breaks stay.
    std::erase(text, ' ');
    return text;
}

std::vector<std::string> tool::ToStringList(const std::vector<int>& sources) {
    std::vector<std::string> texts;
    for (const int source : sources) texts.push_back(StrN(source));
    return texts;
}

}  // namespace orvanthal
