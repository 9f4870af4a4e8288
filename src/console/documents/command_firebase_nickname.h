#pragma once

#include <string>

#include "console/documents/TextField.h"

namespace orvanthal {

// Any player's name.
class command_firebase_nickname {
public:
    static engine::Task<TextField> Load(std::string serverType, std::string uid);
};

}  // namespace orvanthal
