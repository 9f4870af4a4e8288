#include "app/state/Region.h"

#include <algorithm>
#include <cctype>

#include "platform/device/Device.h"

namespace orvanthal {

std::optional<std::string> Region::GetIsoCode_current() {
    std::string code = engine::Device::Region();
    if (code.empty()) return std::nullopt;
    std::transform(code.begin(), code.end(), code.begin(),
                   [](unsigned char letter) { return static_cast<char>(std::toupper(letter)); });
    return code;
}

int Region::GetIdRegionCode_current() {
    const auto code = GetIsoCode_current();
    if (!code || code->size() != 2) return 0;
    const size_t at = regionCodeNames.find(*code);
    return at == std::string_view::npos ? 0 : static_cast<int>(at / 3) + 1;
}

int Region::GetServerCode_current() {
    const auto region = static_cast<RegionCode>(GetIdRegionCode_current());
    return std::find(asia.begin(), asia.end(), region) != asia.end() ? 1 : 0;
}

std::string Region::GetCountryCode_current() { return GetIsoCode_current().value_or("Unknown"); }

}  // namespace orvanthal
