#pragma once

#include "player/wallet/Resource_code.h"

namespace orvanthal {

// The console reads the two-letter codes of resources from the wallet's own table, so the two can't differ.
using command_firebase_resource_code = Resource_code;

}  // namespace orvanthal
