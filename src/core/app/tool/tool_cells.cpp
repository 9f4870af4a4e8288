#include <charconv>
#include <cmath>

#include "app/tool/tool.h"

namespace orvanthal {
namespace {

std::string_view trimmed(std::string_view text) {
    const auto first = text.find_first_not_of(" \t\n\v\f\r");
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\n\v\f\r") - first + 1);
}

// The whole text as a number, with blanks around it and a sign allowed; 0 when it is none.
template <class Number>
Number read(std::string_view text) {
    text = trimmed(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : 0;
}

}  // namespace

int tool::ToInt(std::string_view text) { return read<int>(text); }

float tool::ToFloat(std::string_view text) {
    std::string withPoints(text);
    for (char& letter : withPoints) {
        if (letter == ',') letter = '.';
    }
    const float number = read<float>(withPoints);
    return std::isfinite(number) ? number : 0;  // "nan" and "inf" are words here
}

float tool::getSheetValueToFloat(std::string_view cell) {
    if (cell.empty()) return -1;
    if (cell.find('%') == std::string_view::npos) return ToFloat(cell);
    std::string number(cell);
    std::erase(number, '%');
    return ToFloat(number) * 0.01f;
}

float tool::ConvertStrValueToFloat(std::string_view text) { return getSheetValueToFloat(text); }
int tool::getSheetValueToInt(std::string_view text) { return text.empty() ? -1 : ToInt(text); }
bool tool::getSheetValueToBool(std::string_view cell) { return !cell.empty(); }
std::string tool::getStringValue(std::string_view cell) { return std::string(cell); }
bool tool::isNull(std::string_view text) { return text.empty(); }

float tool::getFloatFromObject(const Record::Value& value) {
    if (const int* whole = std::get_if<int>(&value)) return static_cast<float>(*whole);
    const float* fraction = std::get_if<float>(&value);
    return fraction ? *fraction : 0;
}

}  // namespace orvanthal
