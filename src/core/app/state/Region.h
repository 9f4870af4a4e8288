#pragma once

#include <array>
#include <optional>
#include <string>

#include "app/state/RegionCode.h"

namespace orvanthal {

// Where the device says it is.
class Region {
public:
    static std::optional<std::string> GetIsoCode_current();  // "KR"
    static int GetIdRegionCode_current();                    // a RegionCode, 0 for none
    static int GetServerCode_current();                      // 1 in the regions of `asia`, else 0
    static std::string GetCountryCode_current();             // "KR", or "Unknown"

    static constexpr std::array asia{RegionCode::CN, RegionCode::HK, RegionCode::JP, RegionCode::KR,
                                     RegionCode::TW};
};

}  // namespace orvanthal
