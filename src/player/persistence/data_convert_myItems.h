#pragma once

#include <string>
#include <string_view>

namespace orvanthal {

// The two-letter names of item properties in the save blob.
class data_convert_myItems {
public:
    static std::string Chg_toSave(std::string_view text);
    static std::string Chg_toLoad(std::string_view text);
};

}  // namespace orvanthal
