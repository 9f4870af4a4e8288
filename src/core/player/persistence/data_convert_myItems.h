#pragma once

#include <string>
#include <string_view>

#include "player/persistence/KeyTable.h"

namespace orvanthal {

// The two-letter names that item properties have in the save blob.
class data_convert_myItems {
public:
    static const KeyTable& KEYS_SAVE();
    static const KeyTable& KEYS_LOAD();
    static std::string Chg_toSave(std::string_view json) { return KEYS_SAVE().Apply(json); }
    static std::string Chg_toLoad(std::string_view json) { return KEYS_LOAD().Apply(json); }
};

}  // namespace orvanthal
