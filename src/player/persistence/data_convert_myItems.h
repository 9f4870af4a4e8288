#pragma once

#include <string_view>

#include "player/persistence/KeyTable.h"

namespace orvanthal {

// The two-letter names that item properties have in the save blob.
class data_convert_myItems {
public:
    static const KeyTable& KEYS();
    static std::string_view Chg_toSave(std::string_view word) { return KEYS().Short(word); }
    static std::string_view Chg_toLoad(std::string_view code) { return KEYS().Long(code); }
};

}  // namespace orvanthal
