#include <charconv>
#include <cmath>
#include <iterator>

#include "app/tool/tool.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// A number as its seven leading digits and the place of the point: 12.5 is "1250000" and 2. A place below 1
// means zeros behind the point: 0.0125 is "1250000" and -1.
struct Digits {
    std::string text;
    int pointAt;
};

Digits leadingDigits(float value) {
    char scientific[32];  // "1.200000e-02"
    const auto end =
        std::to_chars(scientific, std::end(scientific), std::fabs(value), std::chars_format::scientific, 6);
    const std::string_view written(scientific, end.ptr);
    const size_t exponent = written.find('e');
    std::string digits(written.substr(0, exponent));
    digits.erase(1, 1);
    return {std::move(digits), tool::ToInt(written.substr(exponent + 1)) + 1};
}

// Adds one to a whole number written in digits.
void increase(std::string& digits) {
    size_t place = digits.size();
    while (place > 0 && digits[place - 1] == '9') digits[--place] = '0';
    if (place > 0) {
        ++digits[place - 1];
    } else {
        digits.insert(0, "1");
    }
}

// A float holds seven digits that mean something. Rounding half up starts from those, not from the exact
// value behind them, so 2.675 becomes 2.68 as people expect.
std::string fixedPoint(float value, int decimals) {
    if (!std::isfinite(value)) return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
    auto [digits, pointAt] = leadingDigits(value);
    if (pointAt < 1) {
        digits.insert(0, static_cast<size_t>(1 - pointAt), '0');
        pointAt = 1;
    }
    const size_t wanted = static_cast<size_t>(pointAt + decimals);
    const bool roundsUp = digits.size() > wanted && digits[wanted] >= '5';
    digits.resize(wanted, '0');
    if (roundsUp) increase(digits);
    const bool isZero = digits.find_first_not_of('0') == std::string::npos;
    if (decimals > 0) digits.insert(digits.size() - static_cast<size_t>(decimals), ".");
    return value < 0 && !isZero ? "-" + digits : digits;
}

bool writesComma(std::string_view language) {
    for (const std::string_view code : {"id", "vn", "es", "ru", "fr", "de", "pt"}) {
        if (language == code) return true;
    }
    return false;
}

std::string localized(float value, float power) {
    // std::nearbyint takes the even neighbour of a half.
    return tool::TrimTrailingZerosWithLocalized(std::nearbyint(value * power) / power);
}

}  // namespace

std::string tool::StrN(int64_t i) { return std::to_string(i); }
std::string tool::StrF0(float f) { return fixedPoint(f, 0); }
std::string tool::StrF2(float f) { return fixedPoint(f, 2); }
std::string tool::StrF3(float f) { return fixedPoint(f, 3); }
std::string tool::StrF4(float f) { return fixedPoint(f, 4); }
std::string tool::StrF5(float f) { return fixedPoint(f, 5); }

std::string tool::StrF1(float f) {
    std::string text = fixedPoint(f, 1);
    if (text.ends_with(".0")) text.resize(text.size() - 2);
    return text;
}

std::string tool::TrimFloatToStr(float f) { return StrF1(std::floor(f * 10) * 0.1f); }

std::string tool::ToLocalizedF1(float f) { return localized(f, 10); }
std::string tool::ToLocalizedF2(float f) { return localized(f, 100); }
std::string tool::ToLocalizedF4(float f) { return localized(f, 10000); }

std::string tool::TrimTrailingZerosWithLocalized(float value) {
    std::string text = fixedPoint(value, 16);
    const size_t point = text.find('.');
    if (point == std::string::npos) return text;
    text.resize(text.find_last_not_of('0') + 1);
    if (text.back() == '.') {
        text.pop_back();
    } else if (writesComma(userData::language())) {
        text[point] = ',';
    }
    return text;
}

std::string tool::ToStrK(int iValue) {
    if (iValue < 1000) return StrN(iValue);
    return iValue < 1000000 ? StrN(iValue / 1000) + "K" : StrN(iValue / 1000000) + "M";
}

}  // namespace orvanthal
